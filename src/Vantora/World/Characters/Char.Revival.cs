namespace Vantora.World.Characters;

/// <summary>Returns to life.</summary>
internal partial class Char
{
    public void Revive()
    {
        (Vitals.Hp, Vitals.Ki) = (Vitals.MaxHp, Vitals.MaxKi);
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
}
