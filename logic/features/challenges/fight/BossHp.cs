namespace Tavoro.Hotfix;

/// <summary>A boss's name and health, as one bar or as a stack of one for each percent, and the time that is left to beat it.</summary>
public sealed class BossHp(Node node)
{
    const int Hundred = 100;

    readonly Text txtName = node.Find<Text>("HpBar/Name"), txtHp = node.Find<Text>("HpBar/Hp"), txtTime = node.Find<Text>("HpBar/Time");
    readonly Slider slTime = node.Find<Slider>("HpBar/TimeBar");
    readonly Image HpBg = node.Find<Image>("HpBar/FillBg"), HpSlider = node.Find<Image>("HpBar/Fill Area/Fill");
    readonly Image trail = node.Find<Image>("HpBar/Fill Area/Trail");
    int? HpSliderNum;

    /// <summary>Whether the countdown runs.</summary>
    public bool Playing { get; private set; }

    public BossHpData data { get; } = new();

    /// <summary>Called once when the countdown has run out.</summary>
    public Action? timeOutCallback { get; set; }

    TrailingBar slHp => field ??= new(HpSlider, trail);

    /// <summary>Shows a boss, with a countdown if <paramref name="maxTime"/> is above 0.</summary>
    public void SetData(string name, BigNum nowHp, BigNum maxHp, float nowTime, float maxTime, bool autoPlay, bool isHundred)
    {
        data.Name = name;
        data.MaxHp = maxHp;
        data.NowHp = nowHp;
        data.MaxTime = maxTime;
        data.NowTime = nowTime;
        HpSliderNum = null;
        UpdateInfo(isHundred);
        Playing |= autoPlay;
    }

    /// <summary>Shows a boss without a countdown.</summary>
    public void SetData(string name, BigNum nowHp, BigNum maxHp, bool autoPlay, bool isHundred) =>
        SetData(name, nowHp, maxHp, 0, 0, autoPlay, isHundred);

    /// <summary>Draws everything from <see cref="data"/>.</summary>
    public void UpdateInfo(bool isHundred)
    {
        txtName.Value = data.Name;
        UpdateHp(data.NowHp, isHundred);
        trail.Fill = HpSlider.Fill;
        slTime.Node.Active = data.MaxTime > 0;
        txtTime.Value = "";
        UpdateTime();
    }

    /// <summary>Shows a health, without storing it.</summary>
    public void UpdateHp(BigNum now, bool IsHundred)
    {
        var (health, full) = (BigNum.Parse(now), BigNum.Parse(data.MaxHp));
        var share = full > 0 ? Math.Max(0, health / full) : 0;
        trail.Node.Active = !IsHundred;
        if (IsHundred)
        {
            ShowStack(share);
            return;
        }

        slHp.Show((float)Math.Min(share, 1));
        txtHp.Value = now.Show(isCurrency: false);
        HpBg.Alpha = 0;
    }

    public void UpdateTime()
    {
        if (data.MaxTime <= 0) return;

        slTime.Value = data.NowTime / data.MaxTime;
        txtTime.Value = $"{FightClock.WholeSeconds(data.NowTime)}";
    }

    /// <summary>Lets a step pass; the owner calls it.</summary>
    public void Update()
    {
        slHp.Update(Time.Delta);
        if (!Playing || data.NowTime <= 0) return;

        data.NowTime = FightClock.AfterStep(data.NowTime);
        UpdateTime();
        if (data.NowTime <= 0) timeOutCallback?.Invoke();
    }

    public void Play() => Playing = true;

    public void Stop() => Playing = false;

    // A big number holds seven digits: exactly 57 % must not read as 56.99999.
    void ShowStack(double share)
    {
        var percent = Math.Round(share * Hundred, 4);
        var bars = (int)percent;
        HpSlider.Fill = (float)(percent - bars);
        if (bars == HpSliderNum) return;

        if (HpSliderNum != null) txtHp.Node.Pulse(0.06f, 0.2f);
        HpSliderNum = bars;
        txtHp.Value = $"X{bars}";
        HpBg.Color = Color.White.WithAlpha(bars < 1 ? 0 : 1);
        if (bars < 1) return;

        var colors = ParamDao.Instance.BossHpColors;
        var index = bars % colors.Count;
        GMDebug.LogError($"血条index：{index}");
        UIUtils.ReplaceImageInAtlas(HpBg, colors[index]);
        UIUtils.ReplaceImageInAtlas(HpSlider, colors[(index + 1) % colors.Count]);
    }

    /// <summary>What the bar was last given; times are seconds.</summary>
    public sealed class BossHpData
    {
        public string Name { get; set; } = "";
        public BigNum MaxHp { get; set; }
        public BigNum NowHp { get; set; }
        public float MaxTime { get; set; }
        public float NowTime { get; set; }
    }
}
