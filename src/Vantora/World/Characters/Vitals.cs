namespace Vantora.World.Characters;

/// <summary>Life, KI and strength of a character.</summary>
internal sealed class Vitals
{
    private const int RegenerationMs = 7800;

    private readonly LaggingValue _hpShown = new(), _mpShown = new();
    private long _nextRegeneration;

    public double Hp { get; set; }
    public double HpMax { get; set; }
    public double Mp { get; set; }
    public double MpMax { get; set; }
    public int HpRegen { get; set; }
    public int MpRegen { get; set; }

    /// <summary>Lost before hit points are.</summary>
    public double ShieldHp { get; set; }
    public double Damage { get; set; }
    public int Defense { get; set; }
    public int Critical { get; set; }
    public int Stamina { get; set; }
    public int StaminaMax { get; set; }

    /// <summary>KI of another character, as far as the server tells it.</summary>
    public int MpPercent { get; set; } = 100;

    /// <summary>What the bars show: after a loss they follow with a delay.</summary>
    public double HpShown { get => _hpShown.Value; set => _hpShown.Value = value; }
    public double MpShown { get => _mpShown.Value; set => _mpShown.Value = value; }

    /// <summary>Lets the bar stay for a moment before it follows.</summary>
    public void HoldHp() => _hpShown.Hold();

    public void HoldMp() => _mpShown.Hold();

    public void UpdateShown()
    {
        _hpShown.Follow(Hp);
        _mpShown.Follow(Mp);
    }

    /// <summary>Pays for a skill; never more than there is.</summary>
    public void SpendMp(double amount) => Mp = Math.Max(0, Mp - amount);

    public void Regenerate(long now)
    {
        if (now >= _nextRegeneration)
        {
            if (_nextRegeneration != 0)
            {
                Hp += Math.Max(0, HpRegen);
                Mp += Math.Max(0, MpRegen);
            }

            _nextRegeneration = now + RegenerationMs;
        }

        Hp = Math.Min(Hp, HpMax);
        Mp = Math.Min(Mp, MpMax);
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
