/*
 * Shows the page of rules for CurrentMode, which has to be set, with HintId or Event where the
 * mode needs them, before OnFill reads it. OnFill settles the hint, lets RulesPage build the title
 * and the entries, and gives each entry to a row of its kind. Add takes the rows from three lists,
 * clones more when a list runs short, and numbers them all with one shared counter, so the kinds
 * mix in the order of the page. Both ways out go through Leave, which reports the closing before
 * it closes.
 */
namespace Game.UI;

/// <summary>
/// Explains a mode or a feature: a list of paragraphs, example fleets, and what each place of a league is paid. Its opener names the
/// mode, and mostly a hint; <see cref="RulesPage"/> knows what belongs to which.
/// </summary>
public sealed class RulesWindow : Window, IStatusPanelButtonsHideBehaviour
{
    private const string HOME_PLANET = "backdrops/normal", PLAIN_SKY = "backdrops/space";

    [Serialize] private UILabel m_title = null!;
    [Serialize] private UITexture m_backdrop = null!;
    [Serialize] private UITexture m_picture = null!;
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private List<RulesTextEntryWidget> m_textEntries = [];
    [Serialize] private List<RulesDeckEntryWidget> m_deckEntries = [];
    [Serialize] private List<RulesRewardEntryWidget> m_rewardEntries = [];

    /// <summary>
    /// Runs on across the three lists of rows, unlike the counters in OnFill, which each count one
    /// kind.
    /// </summary>
    private int m_globalIndex;

    public enum Mode
    {
        Arena_Rules = 0,
        Rules = 1,
        Intel = 2,
        Titan_Rules = 3,
        GrandArena_Rules = 4,
        GameplayEvent = 5,
        Crusade = 6,
        EventCrusade = 7,
        Fleet = 8,
        QuestSet = 9,
        GameplayEventSecondDescription = 10,
        ChatRules = 11,
    }

    public Mode CurrentMode { get; set; } = Mode.Rules;
    public int HintId { get; set; } = -1;

    /// <summary>For the two modes that explain a live event.</summary>
    public new GameplayEvent? Event { get; set; }

    /// <summary>Handed over by the arena; the content doesn't depend on it.</summary>
    public ArenaInfo? ArenaInfo { get; set; }

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected override void OnInit()
    {
        m_closeButton.OnAction = () => Leave("close");
        BindInputEvent(InputEvent.ButtonBack, () => Leave("back"));
    }

    protected override void OnFill()
    {
        // Written back, since Leave compares the id again on closing. It has to come before the
        // page and the pictures are looked up, or a crusade would show the hint of the last
        // opener.
        HintId = RulesPage.GetHintId(CurrentMode, HintId);
        var page = RulesPage.Of(CurrentMode, HintId, Event);
        m_title.text = page.Title;
        var hint = HintData.Get(HintId);
        bool hasPicture = hint is { Picture: not "" };
        m_picture.obj.SetActive(hasPicture);
        if (hasPicture)
            m_picture.textureName = hint!.Picture;
        // The hint's own backdrop goes first. Without one, a picture gets the plain sky behind it,
        // and a page without a picture gets the home planet.
        m_backdrop.textureName = hint is { Backdrop: not "" } ? hint.Backdrop : hasPicture ? PLAIN_SKY : HOME_PLANET;
        int texts = 0;
        int decks = 0;
        int rewards = 0;
        m_globalIndex = 0;
        foreach (RulesEntry entry in page.Entries)
        {
            if (entry is RulesText text)
                Add(m_textEntries, texts++).SetContent(text.Text);
            else if (entry is RulesDecks fleets)
                Add(m_deckEntries, decks++).SetContent(fleets.First, fleets.Second);
            else if (entry is RulesReward reward)
                Add(m_rewardEntries, rewards++).SetContent(reward.Items, reward.MinRank, reward.RankCount);
        }

        // The lists keep their rows from one filling to the next. If the last page had five
        // paragraphs and this one has three, rows 3 and 4 still hold old text and must be hidden.
        HideFrom(m_textEntries, texts);
        HideFrom(m_deckEntries, decks);
        HideFrom(m_rewardEntries, rewards);
        TraverseTree();
        // Last, when the rows of the new page are in place, so that a page doesn't open where the
        // one before it was scrolled to.
        m_scroll.ResetPosition();
    }

    protected override void OnHide() => m_globalIndex = 0;

    [Sample]
    private static void Mines(RulesWindow window)
    {
        window.CurrentMode = Mode.Rules;
        window.HintId = HintStorage.Const.MineRules!.Id;
    }

    [Sample]
    private static void Boss(RulesWindow window)
    {
        window.CurrentMode = Mode.Intel;
        IEnumerable<MissionData> bosses = MissionStorage.Instance.Items.Where(mission => mission.IsBossMission);
        // The boss of the lowest episode. A mission without an episode gives a null key, which
        // MinBy passes over as long as another has a number.
        window.HintId = bosses.MinBy(mission => mission.Episode?.GetNumber())!.HintId;
    }

    [Sample]
    private static void Fleets(RulesWindow window)
    {
        window.CurrentMode = Mode.Arena_Rules;
        window.HintId = HintStorage.Const.ArenaRules!.Id;
    }

    [Sample]
    private static void Grand_Arena(RulesWindow window)
    {
        SampleModes.GrandArena();
        window.CurrentMode = Mode.GrandArena_Rules;
        window.HintId = HintStorage.Const.GrandArenaRules!.Id;
    }

    private static void HideFrom<T>(List<T> entries, int used) where T : Form =>
        entries.Skip(used).ToList().ForEach(entry => entry.obj.SetActive(false));

    /// <summary>The entries of all kinds stand in one table that goes by their names.</summary>
    private T Add<T>(List<T> entries, int index) where T : Form
    {
        // The callers count up from 0 without gaps, so the index is at most one past the end and a
        // single clone is enough. The first row is the template: each list needs at least one from
        // the start.
        if (index == entries.Count)
            entries.Add(EngineObject.Clone(entries[0], entries[0].transform.parent));
        entries[index].obj.SetActive(true);
        // Four digits with leading zeros make the order of the names that of the numbers: "0002"
        // stands before "0010", while "2" would come after "10".
        entries[index].obj.name = $"{m_globalIndex++:0000}";
        return entries[index];
    }

    private void Leave(string how)
    {
        // The arena's rules closed with the button give "rules_arena_rules_close".
        EventManager.SendNewPlayerAction($"rules_{CurrentMode}_{how}".ToLowerInvariant());
        // The battle pass has no mode of its own, so its rules are known by their hint, and their
        // closing is reported a second time.
        if (HintStorage.Const.BattlepassRules is { } battlepass && battlepass.Id == HintId)
            EventManager.SendBattlepassCloseRules();
        Close();
    }
}
