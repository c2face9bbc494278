/*
 * Draws one of three collections, chosen by m_panelVariantIndex, as rows of reused cells with a
 * set of buttons. SetContent stores the profile, and until then UpdateContent does nothing. A
 * click changes one of the m_selected fields, raises OnSelected so that the window can preview the
 * item, and redraws. Putting an avatar or a frame on, or changing the tab, goes through
 * TriggerUpdate, whose OnChanged makes the window request the profile again and hand it back
 * through SetContent.
 */
namespace Game.UI;

/// <summary>
/// A player's avatars, frames and titles. On the own profile a choice is shown at once and can be put on, bought or looked for;
/// another player's collection can only be looked at.
/// </summary>
public sealed class PlayerProfileAvatarsAndFramesPanel : PickWidget
{
    private const int AVATARS = 0, FRAMES = 1, TITLES = 2;

    /// <summary>
    /// A tab's position is the variant it opens, so the order here must follow the constants above:
    /// avatars, frames, titles.
    /// </summary>
    [Serialize] private List<UICheckbox> m_variantButtons = [];
    [Serialize] private SceneObject m_avatarsRoot = null!, m_framesRoot = null!, m_titlesRoot = null!;

    /// <summary>The first of each is the template of the others.</summary>
    [Serialize] private List<AvatarWidget> m_avatars = [];
    [Serialize] private List<FrameWidget> m_frames = [];
    [Serialize] private List<TitleWidget> m_titles = [];

    /// <summary>
    /// Null means that nothing is chosen yet, and the next update falls back on what the profile
    /// wears. The same goes for the frame.
    /// </summary>
    private AvatarData? m_selectedAvatar;
    private FrameData? m_selectedFrame;
    private int m_selectedTitleId;
    private PlayerProfileInfo? m_playerInfo;
    private bool m_isLocalPlayer;
    private int m_panelVariantIndex;

    /// <summary>The player has changed his own profile here.</summary>
    public event Action? OnChanged;

    /// <summary>An avatar, a frame or a title is being looked at; null for no title.</summary>
    public event Action<ItemData?>? OnSelected;

    private static PlayerData Me => PlayerData.Current;

    /// <summary>
    /// Keeps what is being looked at when the same player's profile is merely refreshed. With
    /// avatar 5 worn and 12 being looked at, a new profile still wearing 5 leaves 12 chosen, while
    /// one wearing 7 clears the choice and UpdateAvatars then takes 7.
    /// </summary>
    public void SetContent(PlayerProfileInfo info, bool isLocal)
    {
        // On the first call the left side is null, which differs from every id, so that counts as
        // another player too.
        bool isAnother = m_playerInfo?.ClientId != info.ClientId;
        if (isAnother)
            m_selectedTitleId = info.TitleId;

        // What has been put on elsewhere is chosen here, too.
        if (isAnother || m_playerInfo?.AvatarData?.Id != info.AvatarData?.Id)
            m_selectedAvatar = null;
        if (isAnother || m_playerInfo?.FrameData?.Id != info.FrameData?.Id)
            m_selectedFrame = null;
        m_playerInfo = info;
        m_isLocalPlayer = isLocal;
        // Checked as coming from code, which the handlers set in OnInit ignore; otherwise this
        // would run into TriggerUpdate and back here.
        for (int i = 0; i < m_variantButtons.Count; i++)
            m_variantButtons[i].setChecked(i == m_panelVariantIndex, UICheckbox.Source.Code, tween: false);
        UpdateContent();
    }

    public override void UpdateContent()
    {
        if (m_playerInfo is not { } info)
            return;

        SceneObject[] roots = [m_avatarsRoot, m_framesRoot, m_titlesRoot];
        for (int i = 0; i < roots.Length; i++)
            roots[i].SetActive(i == m_panelVariantIndex);
        switch (m_panelVariantIndex)
        {
            case AVATARS:
                UpdateAvatars(info);
                break;
            case FRAMES:
                UpdateFrames(info);
                break;
            // Stands for TITLES, the one variant left.
            default:
                UpdateTitles(info);
                break;
        }

        ApplyAligners();
        ApplyTables();
    }

    /// <summary>Has the profile read anew, and forgets what was being looked at.</summary>
    public void TriggerUpdate(int variant)
    {
        // The variant and the cleared choices have to be in place before OnChanged: for the own
        // profile the window answers within that call and comes back through SetContent, which
        // already draws with them.
        m_panelVariantIndex = variant;
        m_selectedAvatar = null;
        m_selectedFrame = null;
        OnChanged?.Invoke();
        // Still needed when the answer comes later or nobody listens.
        UpdateContent();
        // The base version only moves the scroll view back to its start. The override above leaves
        // it out, so choosing a cell keeps the scroll position, while a change of tab or a
        // purchase resets it.
        base.UpdateContent();
    }

    /// <summary>
    /// Only chooses and previews the title; OnPickButton is what equips it.
    /// </summary>
    public void OnTitleEquipClick(int titleId)
    {
        EventManager.SendNewPlayerAction($"change_title_select_{titleId}");
        OnSelected?.Invoke(PlayerTitleData.Get(titleId));
        m_selectedTitleId = titleId;
        UpdateContent();
    }

    protected override void OnInit()
    {
        base.OnInit();
        foreach ((int index, UICheckbox tab) in m_variantButtons.Index())
        {
            tab.onStateChange = (isOn, source) =>
            {
                if (isOn && source == UICheckbox.Source.Click)
                    TriggerUpdate(index);
            };
        }
    }

    /// <summary>
    /// Also runs as the callback of a purchase, so what has just been bought is put on at once.
    /// </summary>
    protected override void OnPickButton()
    {
        if (m_panelVariantIndex == TITLES)
        {
            // The game's state begins anew with it, so nothing may follow.
            PlayerTitleManager.EquipTitle(m_selectedTitleId);
            return;
        }

        // An item the player may not wear is passed over here, yet the commit and the redraw below
        // still run.
        if (m_panelVariantIndex == AVATARS && m_selectedAvatar is { } avatar && Avatars.IsAvailableAvatar(avatar))
            Me.AvatarData = avatar;
        if (m_panelVariantIndex == FRAMES && m_selectedFrame is { } frame && Frames.IsAvailableFrame(frame))
            Me.FrameData = frame;
        DataSync.CommitAll();
        // Forgetting the choice makes the update fall back on the item now worn, which turns the
        // pick button into the disabled "selected" one.
        TriggerUpdate(m_panelVariantIndex);
    }

    protected override void OnBuyButton()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        // Titles give null and so are never sold; UpdateTitles likewise passes no item for sale.
        ItemData? wanted = m_panelVariantIndex switch { AVATARS => m_selectedAvatar, FRAMES => m_selectedFrame, _ => null };
        if (wanted is not null)
            PickActions.ShowConfirmationWindow(wanted, OnPickButton);
    }

    protected override void OnSearchButton()
    {
        switch (m_panelVariantIndex)
        {
            case AVATARS when m_selectedAvatar is { } avatar:
                Search(avatar, "Avatar", avatar.WhereToGetDesc, Avatars.TryGetTitleAssociatedWithAvatar(avatar));
                break;
            case FRAMES when m_selectedFrame is { } frame:
                Search(frame, "Frame", frame.WhereToGetDesc, Frames.TryGetTitleAssociatedWithFrame(frame));
                break;
            case TITLES:
                TitleList.LeadTo(m_selectedTitleId);
                break;
        }
    }

    private static void Search(ItemData item, string kind, string whereToGet, PlayerTitleData? title) =>
        PickActions.ShowSearchWindow(item, PickActions.GetNotFoundText(kind, whereToGet, title), static () => { });

    private void UpdateAvatars(PlayerProfileInfo info)
    {
        // The own list is drawn from the whole storage, leaving out items that stay hidden until
        // received. Another player's list holds just the ids in his profile, and OfType drops
        // those for which no data is found.
        AvatarData[] list = m_isLocalPlayer
            ? AvatarsWindow.SortAvatars(
                AvatarStorage.Instance.Items.Where(avatar => Avatars.IsAvailableAvatar(avatar) || !avatar.HideUntilReceived))
            : [.. info.AvatarsCollection.Select(ItemData.Get<AvatarData>).OfType<AvatarData>()];
        m_selectedAvatar ??= info.AvatarData;
        // Without an avatar both sides become INVALID_ID, so choosing nothing and wearing nothing
        // count as the same.
        int selected = m_selectedAvatar?.Id ?? ItemStorage.INVALID_ID, worn = info.AvatarData?.Id ?? ItemStorage.INVALID_ID;
        ShowButtons(selected == worn, m_selectedAvatar is { } item && Avatars.IsAvailableAvatar(item),
            m_selectedAvatar is { AvailableForSale: true } ? m_selectedAvatar : null);
        UIHelper.InitWidgets(m_avatars, list.Length, (i, cell) =>
        {
            AvatarData avatar = list[i];
            bool isOwned = info.AvatarsCollection.Contains(avatar.Id);
            cell.SetContent(avatar, m_isLocalPlayer && avatar.Id == selected, isOwned, avatar.Id == worn);
            // Assigned anew with each update, because a reused cell may now stand for a different
            // avatar and index.
            cell.GetEventListener().onClick = _ => OnAvatarClick(i, avatar);
        }, rename: true);
    }

    private void OnAvatarClick(int index, AvatarData avatar)
    {
        if (!m_isLocalPlayer)
            return;

        // The index is the place in the sorted list at this moment, and is used for the report
        // alone.
        EventManager.SendNewPlayerAction($"avatars_select_{index}");
        m_selectedAvatar = avatar;
        Preview(avatar);
    }

    private void UpdateFrames(PlayerProfileInfo info)
    {
        FrameData[] list = m_isLocalPlayer
            ? FramesWindow.SortFrames(
                FrameStorage.Instance.Items.Where(frame => Frames.IsAvailableFrame(frame) || !frame.HideUntilReceived))
            : [.. info.FramesCollection.Select(ItemData.Get<FrameData>).OfType<FrameData>()];
        m_selectedFrame ??= info.FrameData;
        int selected = m_selectedFrame?.Id ?? ItemStorage.INVALID_ID, worn = info.FrameData?.Id ?? ItemStorage.INVALID_ID;
        ShowButtons(selected == worn, m_selectedFrame is { } item && Frames.IsAvailableFrame(item),
            m_selectedFrame is { AvailableForSale: true } ? m_selectedFrame : null);
        // Works as the avatar cells do, except that each frame is drawn around the avatar the
        // profile wears, not around one being previewed.
        UIHelper.InitWidgets(m_frames, list.Length, (i, cell) =>
        {
            FrameData frame = list[i];
            bool isOwned = info.FramesCollection.Contains(frame.Id);
            cell.SetContent(frame, info.AvatarData, m_isLocalPlayer && frame.Id == selected, isOwned, frame.Id == worn);
            cell.GetEventListener().onClick = _ => OnFrameClick(i, frame);
        }, rename: true);
    }

    private void OnFrameClick(int index, FrameData frame)
    {
        if (!m_isLocalPlayer)
            return;

        EventManager.SendNewPlayerAction($"frame_select_{index}");
        m_selectedFrame = frame;
        Preview(frame);
    }

    private void Preview(ItemData item)
    {
        OnSelected?.Invoke(item);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        // UpdateContent and not TriggerUpdate, which would drop the choice just made.
        UpdateContent();
    }

    private void UpdateTitles(PlayerProfileInfo info)
    {
        List<PlayerTitleData?> list = m_isLocalPlayer
            ? TitleList.Get(withHidden: false)
            : [.. info.TitlesCollection.Select(PlayerTitleData.Get).OfType<PlayerTitleData>()];
        // Overrules UpdateContent, which has just switched this root on: an empty collection shows
        // nothing.
        m_titlesRoot.SetActive(list.Count > 0);
        // Going without a title needs no ownership, so it can be put on at any time.
        bool isOwned = m_selectedTitleId == TitleList.NONE || PlayerTitleManager.HasTitle(m_selectedTitleId);
        ShowButtons(m_selectedTitleId == info.TitleId, isOwned, forSale: null);
        UIHelper.InitWidgets(m_titles, list.Count, (i, cell) =>
        {
            // An empty entry in the own list is the choice of no title, and is carried on as NONE.
            int id = list[i]?.Id ?? TitleList.NONE;
            TitleList.Show(cell, list[i]);
            if (!m_isLocalPlayer)
            {
                // Set after TitleList.Show, so that these values win and another player's titles
                // appear in full colour.
                cell.Saturate = 1;
                cell.Color = Color.white;
            }
            cell.isEnabled = m_isLocalPlayer;
            // The selector marks the title worn and the check mark the one chosen, so the two can
            // sit on different cells.
            cell.SetSelector(m_isLocalPlayer && id == info.TitleId);
            cell.setChecked(m_isLocalPlayer && id == m_selectedTitleId, UICheckbox.Source.Code, tween: false);
            cell.onStateChange = (isOn, source) =>
            {
                if (isOn && source == UICheckbox.Source.Click)
                    OnTitleEquipClick(id);
            };
        }, rename: true);
    }

    /// <summary>What is worn needs no button to put it on; the rest can be put on, bought or looked for.</summary>
    private void ShowButtons(bool isWorn, bool isOwned, ItemData? forSale)
    {
        // On the own profile exactly one button remains: an owned item shows pick, an unowned one
        // buy if it is for sale and search if not. An item worn and owned keeps the pick button,
        // but disabled. On another player's profile all three are hidden.
        if (forSale is not null)
            m_price?.SetContent(PickActions.GetPrice(forSale));
        m_pickButton?.SetLabelTextById(isWorn ? "PlayerProfileWindow_Selected" : "Button_Select");
        m_pickButton?.isEnabled = !isWorn;
        SetActiveButtons(m_isLocalPlayer && isOwned, m_isLocalPlayer && !isOwned && forSale is not null,
            m_isLocalPlayer && !isOwned && forSale is null);
    }
}
