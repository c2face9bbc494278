namespace Game.UI;

/// <summary>A card of the wheel. When it wins it pulses, and its number rises.</summary>
public sealed class RouletteRewardComponent : Form
{
    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;
    [Serialize] private RouletteRewardNumber m_numberSpawner = null!;

    /// <summary>The part of the wheel that the card stands on, and its light.</summary>
    [Serialize] private Transform m_slice = null!;
    [Serialize] private Sprite m_ground = null!, m_light = null!;

    public int SlotId { get; private set; } = -1;

    public void SetContent(RouletteRewardConfig reward)
    {
        SlotId = reward.SlotId;
        m_rewardWidget.UpdateContent(reward.Items.FirstOrDefault() ?? new SecureItemPack());
        StandStill();
    }

    /// <param name="share">How much of the wheel is its own.</param>
    public void Place(float angle, float radius, float share, Color rarity)
    {
        transform.localPosition = Quaternion.Euler(0, 0, angle) * Vector3.up * radius;

        // A sprite is filled with the clock, from the top.
        m_slice.localPosition = -transform.localPosition;
        m_slice.localRotation = Quaternion.Euler(0, 0, angle + share * 180);
        m_ground.fillAmount = m_light.fillAmount = share;
        m_ground.color = rarity;
    }

    /// <summary>Lit while the pointer is over it.</summary>
    public void SetLit(bool isLit) => m_light.obj.SetActive(isLit);

    public void PlayNumberAnimation(string text) => m_numberSpawner.Spawn(text, transform);

    public void PlayPulseAnimation() => PlayAnimation(Event.Custom1);

    protected override void OnEnabled() => StandStill();

    private void StandStill() => SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
}

/// <summary>The number that rises from a card.</summary>
public sealed class RouletteRewardNumber : Form
{
    private const float SECONDS = 5;

    [Serialize] private UILabel m_template = null!;

    private UILabel? m_current;

    public void Spawn(string text, Transform target)
    {
        m_current = Clone(m_template, m_template.transform.parent);
        m_current.text = text;
        m_current.obj.SetActive(true);
        TraverseTree();
        PlayAnimation(Event.Custom2);
        Destroy(m_current.obj, SECONDS);
    }

    protected override void OnDisabled() => m_current.Alive()?.obj.SetActive(false);
}
