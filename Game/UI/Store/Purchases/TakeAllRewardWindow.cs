namespace Game.UI;

/// <summary>Shows rewards that can be taken all at once, those of one kind on one card.</summary>
public sealed class TakeAllRewardWindow : Window
{
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private List<BattlepassRewardWidget> m_items = [];
    [Serialize] private UIButton2 m_takeButton = null!, m_closeButton = null!;

    /// <summary>The opener's own list, which is empty once the window has closed.</summary>
    public List<SecureItemPack> Items { get; set; } = [];

    /// <summary>Pays them.</summary>
    public Action? OnTake { get; set; }

    public Action? OnClose { get; set; }

    protected override void OnInit()
    {
        m_takeButton.OnAction = () => Leave(OnTake);
        m_closeButton.OnAction = () => Leave(OnClose);
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(() => Leave(OnClose));
    }

    protected override void OnShow() => m_scroll.ResetPosition();

    protected override void OnFill()
    {
        List<SecureItemPack> merged = ItemMerge.ById(Items);
        UIHelper.InitWidgets(m_items, merged.Count, (i, card) => card.UpdateContent(merged[i]));
    }

    // Before the callback runs, so that a second press finds nothing left to take.
    protected override void OnHide()
    {
        OnTake = null;
        OnClose = null;
    }

    protected override void OnAfterHide() => Items.Clear();

    [Sample]
    private static void Typical(TakeAllRewardWindow window) => window.Items = [.. SampleBattles.Rewards()];

    [Sample]
    private static void Many(TakeAllRewardWindow window) =>
        window.Items = [.. EquipmentStorage.Instance.Items.Take(22).Select(item => new SecureItemPack(item.Id, 3))];

    [Sample]
    private static void NewOnes(TakeAllRewardWindow window) =>
        window.Items = [.. AvatarStorage.Instance.Items.Where(avatar => !avatar.IsDefaultAvatar).Take(8)
            .Select(avatar => new SecureItemPack(avatar.Id, 1))];

    private void Leave(Action? callback)
    {
        Hide();
        callback?.Invoke();
    }
}
