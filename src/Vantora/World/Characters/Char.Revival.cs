namespace Vantora.World.Characters;

/// <summary>Returns to life, and the flag under which a character fights.</summary>
internal partial class Char
{
    private const int AwaitedImage = -1;

    public void Revive()
    {
        (Vitals.Hp, Vitals.Mp) = (Vitals.HpMax, Vitals.MpMax);
        GetUp();
    }

    public void GetUp()
    {
        Status = CharStatus.Stand;
        StateTick = 0;
        Flags.ReviveOffered = false;
        EndDeeds();
        Client.World.Effects.AddOn(Animations.Revival, this, 1);
        if (!IsMe)
            return;
        Skills.ForgetRequest();   // he fell before the server had heard of it
        Client.World.Locks.Stay();
        Client.WorldScreen.CenterButton = null;
        Client.WorldScreen.ResetHudState();
    }

    /// <summary>Whoever wasn't seen is seen again. Wherever something held him, he comes down on his feet.</summary>
    public void Reappear()
    {
        Look.IsHidden = Look.IsHeldByGiant = Flags.IsArriving = Flags.IsDeparting = false;
        if (!IsDead)
            Status = CharStatus.Fall;
    }

    /// <summary>Puts a flag over its head. The first one under a flag asks for its picture, for all others, too.</summary>
    public void SetTeamFlag(int flag)
    {
        TeamFlag = flag;
        if (Client.Data.FlagImages.TryAdd(flag, AwaitedImage))
            Client.Requests.RequestFlagImage(flag);
        FlagImageId = Client.Data.FlagImages[flag];
    }
}
