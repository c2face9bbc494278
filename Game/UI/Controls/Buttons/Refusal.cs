namespace Game.UI;

/// <summary>Lies over a button while that is disabled, and answers a click with the reason. The button itself takes no pointer then.</summary>
public sealed class Refusal : Form
{
    [Serialize] private string m_reasonKey = "";

    protected override void OnAwake() => GetEventListener().onClick += _ => Notice.Queue(m_reasonKey);
}
