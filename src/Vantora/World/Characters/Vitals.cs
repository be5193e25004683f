namespace Vantora.World.Characters;

/// <summary>Life, KI and strength of a character.</summary>
internal sealed class Vitals
{
    private const int RegenerationMs = 7800;

    private readonly LaggingValue _hpShown = new(), _kiShown = new();
    private long _nextRegeneration;

    public double Hp { get; set; }
    public double MaxHp { get; set; }

    /// <summary>All life is lost, whether the character has fallen yet or not. Without a maximum the server hasn't told any.</summary>
    public bool IsLifeless => Hp <= 0 && MaxHp > 0;
    public double Ki { get; set; }
    public double MaxKi { get; set; }
    public int HpRegen { get; set; }
    public int KiRegen { get; set; }

    /// <summary>Lost before hit points are.</summary>
    public double ShieldHp { get; set; }
    public double Damage { get; set; }
    public int Defence { get; set; }
    public int Critical { get; set; }
    public int Stamina { get; set; }
    public int MaxStamina { get; set; }

    /// <summary>KI of another character, as far as the server tells it.</summary>
    public int KiPercent { get; set; } = 100;

    /// <summary>What the bars show: after a loss they follow with a delay.</summary>
    public double HpShown { get => _hpShown.Value; set => _hpShown.Value = value; }
    public double KiShown { get => _kiShown.Value; set => _kiShown.Value = value; }

    /// <summary>Lets the bar stay for a moment before it follows.</summary>
    public void HoldHp() => _hpShown.Hold();

    public void HoldKi() => _kiShown.Hold();

    public void UpdateShown()
    {
        _hpShown.Follow(Hp);
        _kiShown.Follow(Ki);
    }

    /// <summary>Pays for a skill; never more than there is.</summary>
    public void SpendKi(double amount) => Ki = Math.Max(0, Ki - amount);

    public void Regenerate(long now)
    {
        if (now >= _nextRegeneration)
        {
            if (_nextRegeneration != 0)
            {
                Hp += Math.Max(0, HpRegen);
                Ki += Math.Max(0, KiRegen);
            }

            _nextRegeneration = now + RegenerationMs;
        }

        Hp = Math.Min(Hp, MaxHp);
        Ki = Math.Min(Ki, MaxKi);
    }

    private sealed class LaggingValue
    {
        private const int HoldTicks = 20;

        private int _held;

        public double Value { get; set; }

        public void Hold() => _held = HoldTicks;

        public void Follow(double real)
        {
            if (_held > 0)
                _held--;
            else
                Value = Value > real ? Value - Math.Max(1, (Value - real) / 2) : real;
        }
    }
}
