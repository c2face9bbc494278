/*
 * Shows the merged contents of one chest and lets the player take it once the count reaches the
 * target. The caller sets Items and the callbacks and calls Init, which decides between the button
 * and the progress text. Both buttons and a click on the background end in Leave, which calls at
 * most one callback and hides the window.
 */
namespace Game.UI;

/// <summary>What a chest of a quest set holds, and what is still lacking.</summary>
public sealed class QuestSetChestWindow : Window
{
    [Serialize] private List<BattlepassRewardWidget> m_rewards = [];
    [Serialize] private UILabel m_progress = null!;
    [Serialize] private SceneObject m_notPerformed = null!;
    [Serialize] private UIButton2 m_takeButton = null!, m_closeButton = null!;
    [Serialize] private Sprite? m_resourceIcon;
    [Serialize] private Color m_lackingColor;

    private int m_current, m_target;

    public List<SecureItemPack> Items { get; set; } = [];
    public Action? OnTake { get; set; }
    public Action? OnClose { get; set; }

    public void Init(int current, int target, string? resourceIcon)
    {
        m_current = current;
        m_target = target;
        UIHelper.TrySetSprite(m_resourceIcon, resourceIcon);
        // Reaching the target exactly is enough. 120 of 100 enables the button and leaves the text
        // empty; 60 of 100 disables it and shows 60/100, with the 60 in the lacking colour.
        bool isReached = current >= target;
        m_takeButton.isEnabled = isReached;
        m_notPerformed.SetActive(!isReached);
        m_progress.text = isReached ? "" : Figures.Text($"{UIHelper.GetColoredText(Figures.Grouped(current), m_lackingColor)}/{target}");
    }

    protected override void OnInit()
    {
        // The lambda reads OnTake at the press, so a callback assigned after OnInit is still
        // found.
        m_takeButton.OnAction = () => Leave(OnTake);
        m_closeButton.OnAction = () => Leave(OnClose);
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(() => Leave(OnClose));
    }

    protected override void OnFill()
    {
        List<SecureItemPack> merged = ItemMerge.ById(Items);
        UIHelper.InitWidgets(m_rewards, merged.Count, (i, card) => card.UpdateContent(merged[i]));
    }

    protected override void OnHide()
    {
        // However the window was hidden, its callbacks must not be called for the next chest.
        OnTake = null;
        OnClose = null;
    }

    [Sample]
    private static void Reached(QuestSetChestWindow window)
    {
        window.Items = [.. SampleBattles.Rewards().Take(2)];
        window.Init(120, 100, "experience");
    }

    [Sample]
    private static void NotReached(QuestSetChestWindow window)
    {
        window.Items = [.. SampleBattles.Rewards().Take(4)];
        window.Init(60, 100, "experience");
    }

    private void Leave(Action? callback)
    {
        // A second press finds nothing left to call.
        OnTake = null;
        OnClose = null;
        callback?.Invoke();
        Hide();
    }
}
