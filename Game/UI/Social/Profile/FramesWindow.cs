/*
 * Lets the player try frames around his avatar and wear, buy or search for the selected one, in
 * the same way as AvatarsWindow does for avatars. Clicking a cell only moves SelectedFrame and
 * calls UpdateContent, which rebuilds the sorted list, the buttons, the price and the cells from
 * it. Only OnPickButton writes the frame to the player's data and commits it.
 */
namespace Game.UI;

/// <summary>The choice of the frame around the player's avatar.</summary>
public sealed class FramesWindow : PickWidgetWindow
{
    /// <summary>The first is the template of the others.</summary>
    [Serialize] private List<FrameWidget> m_frames = [];

    /// <summary>
    /// Sorted as the cells are, which is what lets OnFrameClick turn a cell's index into a frame.
    /// </summary>
    private FrameData[] m_frameList = [];
    /// <summary>
    /// The frame worn when the window was last updated. If it differs at the next update, the
    /// selection is dropped and starts again from the worn frame.
    /// </summary>
    private FrameData? m_worn;

    /// <summary>
    /// May be a frame that the player doesn't own; it is only what he is looking at until he picks
    /// it.
    /// </summary>
    public FrameData? SelectedFrame { get; private set; }

    /// <summary>The most common first.</summary>
    public static FrameData[] SortFrames(IEnumerable<FrameData> frames) =>
        [.. frames.OrderBy(frame => frame.RarityIndex).ThenBy(frame => frame.Id)];

    public void OnFrameClick(int index)
    {
        EventManager.SendNewPlayerAction($"frame_select_{index}");
        SelectedFrame = m_frameList[index];
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        UpdateContent();
    }

    protected override void UpdateContent()
    {
        m_frameList = SortFrames(FrameStorage.Instance.Items);
        FrameData? worn = PlayerData.Current.FrameData;

        // Another one has been put on elsewhere. Going back must not take it off again.
        if (m_worn is not null && m_worn.Id != worn?.Id)
            SelectedFrame = null;
        m_worn = worn;
        // After a pick, the changed worn frame has just cleared the selection, and this sets it
        // again to the frame now worn.
        SelectedFrame ??= worn ?? Frames.GetDefaultFrame();
        if (SelectedFrame is not { } selected)
            return;

        // The worn frame can only be confirmed, so its button says OK instead of offering a
        // selection.
        m_pickButton.SetLabelTextById(selected.Id == worn?.Id ? "Button_Ok" : "Button_Select");
        bool isAvailable = Frames.IsAvailableFrame(selected);
        // Ownership comes first: an available frame shows only the first choice even if it is also
        // for sale. Otherwise AvailableForSale decides between the second and the third.
        SetActiveButtons(isAvailable, !isAvailable && selected.AvailableForSale, !isAvailable && !selected.AvailableForSale);
        m_price.SetContent(PickActions.GetPrice(selected));
        UIHelper.InitWidgets(m_frames, m_frameList.Length, (i, cell) =>
        {
            FrameData frame = m_frameList[i];
            // Each cell gets the player's own avatar, so that he sees every frame as it would look
            // on him.
            cell.SetContent(
                frame, PlayerData.Current.AvatarData, frame.Id == selected.Id, Frames.IsAvailableFrame(frame), frame.Id == worn?.Id);
            cell.GetEventListener().onClick = _ => OnFrameClick(i);
        }, rename: true);
    }

    protected override void OnPickButton()
    {
        // Stops a pick without a selection or of a frame that isn't available, also when the
        // purchase confirmation calls this.
        if (SelectedFrame is not { } selected || !Frames.IsAvailableFrame(selected))
            return;

        PlayerData.Current.FrameData = selected;
        DataSync.CommitAll();
        // Refreshes the button's label and the mark of the worn frame, which have both changed.
        UpdateContent();
    }

    protected override void OnBuyButton()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        // OnPickButton is handed over as the follow-up, so a frame that has been bought is put on
        // without another click.
        if (SelectedFrame is { } selected)
            PickActions.ShowConfirmationWindow(selected, OnPickButton);
    }

    protected override void OnSearchButton()
    {
        if (SelectedFrame is { } selected)
        {
            // The text depends on the title that the frame belongs to, if any, and HidePickWindows
            // is handed over as a callback.
            PickActions.ShowSearchWindow(
                selected, PickActions.GetNotFoundText("Frame", "", Frames.TryGetTitleAssociatedWithFrame(selected)), HidePickWindows);
        }
    }

    [Sample]
    private static void Worn(FramesWindow window) => window.SelectedFrame = null;

    /// <summary>
    /// Needs at least one frame that belongs to a title, or First throws.
    /// </summary>
    [Sample]
    private static void OfATitle(FramesWindow window) =>
        window.SelectedFrame = FrameStorage.Instance.Items.First(frame => Frames.TryGetTitleAssociatedWithFrame(frame) is not null);
}
