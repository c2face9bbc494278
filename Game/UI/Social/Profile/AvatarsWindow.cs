/*
 * Lets the player look through all avatars and wear, buy or search for the selected one. A click
 * only changes SelectedAvatar; UpdateContent then sorts the avatars, settles the selection and
 * refills the buttons, the price and the grid. The avatar changes only in OnPickButton, which the
 * pick button and the purchase confirmation share. The grid's indices refer to m_avatarList, so
 * both are renewed together.
 */
namespace Game.UI;

/// <summary>The choice of the player's avatar.</summary>
public sealed class AvatarsWindow : PickWidgetWindow
{
    /// <summary>The first is the template of the others.</summary>
    [Serialize] private List<AvatarWidget> m_avatars = [];

    /// <summary>
    /// In the order of the grid, so a cell's index finds its avatar here.
    /// </summary>
    private AvatarData[] m_avatarList = [];
    /// <summary>
    /// What was worn at the last update, or null before the first one; it serves to notice a change
    /// made outside this selection.
    /// </summary>
    private AvatarData? m_worn;

    public AvatarData? SelectedAvatar { get; private set; }

    /// <summary>The most common first.</summary>
    public static AvatarData[] SortAvatars(IEnumerable<AvatarData> avatars) =>
        [.. avatars.OrderBy(avatar => avatar.RarityIndex).ThenBy(avatar => avatar.Id)];

    /// <summary>
    /// The index must come from the latest UpdateContent, which fills both m_avatarList and the
    /// cells.
    /// </summary>
    public void OnAvatarClick(int index)
    {
        EventManager.SendNewPlayerAction($"avatars_select_{index}");
        SelectedAvatar = m_avatarList[index];
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        UpdateContent();
    }

    protected override void UpdateContent()
    {
        m_avatarList = SortAvatars(AvatarStorage.Instance.Items);
        AvatarData? worn = PlayerData.Current.AvatarData;

        // Another one has been put on elsewhere. Going back must not take it off again.
        if (m_worn is not null && m_worn.Id != worn?.Id)
            SelectedAvatar = null;
        // Stored only after the comparison above, which could otherwise never find a difference.
        m_worn = worn;
        // Keeps a selection that is still valid, and otherwise takes the worn avatar, then the
        // default one. If there is none of these, the buttons and grid stay as they were.
        SelectedAvatar ??= worn ?? Avatars.GetDefaultAvatar();
        if (SelectedAvatar is not { } selected)
            return;

        m_pickButton.SetLabelTextById(selected.Id == worn?.Id ? "Button_Ok" : "Button_Select");
        bool isAvailable = Avatars.IsAvailableAvatar(selected);
        // Exactly one of the three is true. An avatar that the player lacks but can buy gives
        // false, true, false; one that is not for sale gives false, false, true.
        SetActiveButtons(isAvailable, !isAvailable && selected.AvailableForSale, !isAvailable && !selected.AvailableForSale);
        m_price.SetContent(PickActions.GetPrice(selected));
        UIHelper.InitWidgets(m_avatars, m_avatarList.Length, (i, cell) =>
        {
            AvatarData avatar = m_avatarList[i];
            cell.SetContent(avatar, avatar.Id == selected.Id, Avatars.IsAvailableAvatar(avatar), avatar.Id == worn?.Id);
            // Assigned rather than added, so refilling a cell doesn't stack up handlers.
            cell.GetEventListener().onClick = _ => OnAvatarClick(i);
        }, rename: true);
    }

    protected override void OnPickButton()
    {
        // Availability is checked again because this also runs as the callback of the purchase
        // confirmation.
        if (SelectedAvatar is not { } selected || !Avatars.IsAvailableAvatar(selected))
            return;

        PlayerData.Current.AvatarData = selected;
        DataSync.CommitAll();
        UpdateContent();
    }

    protected override void OnBuyButton()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        if (SelectedAvatar is { } selected)
            PickActions.ShowConfirmationWindow(selected, OnPickButton);
    }

    protected override void OnSearchButton()
    {
        if (SelectedAvatar is { } selected)
        {
            PickActions.ShowSearchWindow(
                selected, PickActions.GetNotFoundText("Avatar", "", Avatars.TryGetTitleAssociatedWithAvatar(selected)), HidePickWindows);
        }
    }

    [Sample]
    private static void Worn(AvatarsWindow window) => window.SelectedAvatar = null;

    /// <summary>
    /// Throws if no avatar is for sale.
    /// </summary>
    [Sample]
    private static void ForSale(AvatarsWindow window) =>
        window.SelectedAvatar = AvatarStorage.Instance.Items.First(avatar => avatar.AvailableForSale);
}
