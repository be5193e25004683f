namespace Vantora;

/// <summary>Skills, potential points and values of a character.</summary>
internal static partial class Texts
{
    public const string LearnUltimateHint = "Hãy đến gặp Sư Phù ở Cao Nguyên Lá Phong để học tuyệt kỹ";
    public const string UpgradeUltimateHint = "Khi đã thành thạo tối đa, hãy đến gặp Thầy Đồ Nghiên ở Làng Trúc Sương để nâng cấp tuyệt kỹ";
    public const string Mastery = "Thành thạo";
    public const string SkillNotUpgraded = "Chiêu đánh hiện tại của bạn chưa nâng cấp độ";
    public const string TooLittleKi = "Không đủ KI để sử dụng";
    public const string StatIsFull = "Chỉ số đã đạt tối đa";
    public const string YouLearned = "Bạn học được ";
    public const string Upgrade = "Nâng cấp";
    public const string Upgrading = "Đang nâng cấp";
    public const string Spirit = "Linh khí";
    public const string YouUpgraded = "Bạn vừa nâng cấp ";
    public const string ToLevel = " sang cấp ";
    public const string PointsThenLearn = " linh lực, gặp Thầy Đồ Nghiên để học";
    public const string PointsToTeacher = "linh lực đến Sư phụ để học";
    public const string PotentialPoints = "Điểm linh lực";
    public const string Increases = "tăng";
    public const string Increase = "Tăng";
    public const string YouOnlyHave = "Bạn chỉ có ";
    public const string TrainForMorePoints = " điểm linh lực. Hãy luyện tập thêm để có đủ ";
    public const string AskSpendPoints = "Bạn có muốn dùng ";
    public const string SpendPointsOn = " linh lực để tăng vào ";
    public const string OnceYouHave = "Khi có ";
    public const string FreeUpgradeAt = " linh lực, bạn sẽ được nâng cấp miễn phí ";
    public const string OrBuyBook = ". Bạn cũng có thể mua bí kíp của Cô Sen để học nhanh hơn";
    public const string Hp = "HP";
    public const string Ki = "KI";
    public const string Damage = "Sức đánh";
    public const string Armour = "Giáp";
    public const string Stamina = "Khí lực";
    public const string Critical = "Chí mạng";
    public const string Level = "Cấp độ";
    public const string KiUsed = "KI tiêu hao: ";
    public const string Cooldown = "Hồi chiêu";
    public const string HighestLevelReached = "Đã đạt cấp tối đa";
    public const string NextLevelNeeds = "Cấp kế cần ";
    public const string PotentialPointsUnit = "linh lực";
    public const string NotLearned = "Chưa học";
    public const string LearningNeeds = "Để học cần ";
    public const string Learn = "Học";
}
