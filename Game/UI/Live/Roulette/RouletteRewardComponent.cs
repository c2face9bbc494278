namespace Game.UI;

/// <summary>A card of the wheel. When it wins it pulses, and its number rises.</summary>
public sealed class RouletteRewardComponent : Form
{
    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;
    [Serialize] private RouletteRewardNumber m_numberSpawner = null!;

    public int SlotId { get; private set; } = -1;

    public void SetContent(RouletteRewardConfig reward)
    {
        SlotId = reward.SlotId;
        m_rewardWidget.UpdateContent(reward.Items.FirstOrDefault() ?? new SecureItemPack());
        StandStill();
    }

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
