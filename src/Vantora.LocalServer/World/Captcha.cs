using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Five letters that somebody has to read off a picture and type, one by one.</summary>
internal sealed class Captcha(string answer)
{
    private const string Decoys = "ABEGHKMPRTXY2478";
    private const int DecoyCount = 2, Reward = 500;

    private string _typed = "";

    public string Answer => answer;

    public static void Ask(Hero hero, LocalGameServer server)
    {
        string[] answers = server.Catalogue.Captchas;
        string answer = answers[server.World.Random.Next(answers.Length)];
        char[] keys = [.. answer, .. Decoys.Except(answer).OrderBy(_ => server.World.Random.Next()).Take(DecoyCount)];
        server.World.Random.Shuffle(keys);
        hero.Captcha = new(answer);
        hero.Player.Send(CaptchaMessage.Question, m =>
        {
            byte[] picture = server.Catalogue.Content.Picture("captcha/" + answer, hero.Player.Zoom);
            m.WriteShort(picture.Length);
            m.Write(picture);
            m.WriteUTF(new string(keys));
        });
    }

    /// <summary>Clients tell every letter. After five wrong ones the owl comes nearer, and it begins anew.</summary>
    public void Type(Hero hero, char letter)
    {
        _typed += char.ToUpperInvariant(letter);
        if (_typed.Length < answer.Length)
            return;
        bool isRight = _typed == answer;
        _typed = "";
        hero.Player.Send(isRight ? CaptchaMessage.Solved : CaptchaMessage.Wrong);
        if (!isRight)
            return;
        hero.Captcha = null;
        hero.Record.Gold += Reward;
        hero.Player.Notify($"Mắt tinh lắm! Thưởng {Reward} vàng.");
        HeroMessages.SendMoneyAndVitals(hero);
    }
}
