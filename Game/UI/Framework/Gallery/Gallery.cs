/*
 * Each tab stands for a shelf, which pairs a command-line switch with a function that lists names.
 * Showing the window, changing the tab or editing the search runs Fill, which lists the current
 * shelf again and hands the matching names to the entry buttons. A click on an entry goes to Open,
 * which starts a new process if the shelf has a switch and otherwise plays the sound here.
 */
using System.Diagnostics;

namespace Game.UI;

/// <summary>
/// Lists every window, effect, ship and sound. A sound plays here; anything else opens alone, as its switch would open it:
/// in a process and a profile of its own, so that sample data never touches the player's record.
/// </summary>
public sealed class Gallery : Window
{
    private const string PROFILE = "gallery";
    private const int ENTRIES_IN_VIEW = 44;

    /// <summary>
    /// Tabs are matched to shelves by position, so this order must be that of m_tabs. The functions
    /// run anew at each fill, and the one for ships loads every unit to keep those with a ShipView.
    /// </summary>
    private static readonly Shelf[] s_shelves =
    [
        new("window", () => UICore.WindowTypes.SelectMany(WindowGallery.EntriesOf)),
        new("effect", () => NamesIn(BundleType.AbilityEffects, AssetKind.Template)),
        new("ship", () => NamesIn(BundleType.Ships, AssetKind.Template).Where(name => DataLoader.LoadUnit(name)?.Get<ShipView>())),
        new(null, () => NamesIn(BundleType.Sounds, AssetKind.Sound)),
    ];

    /// <summary>One for each shelf.</summary>
    [Serialize] private List<UICheckbox> m_tabs = [];
    [Serialize] private List<UIButton2> m_entries = [];
    [Serialize] private TextInput m_search = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private UILabel m_note = null!;
    [Serialize] private UIButton2 m_backButton = null!;

    private Shelf m_shelf = s_shelves[0];
    private AudioSource? m_playing;
    private Routine? m_filling;

    protected override void OnInit()
    {
        m_backButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_backButton);
        m_search.changed += Fill;
        foreach ((UICheckbox tab, Shelf shelf) in m_tabs.Zip(s_shelves))
        {
            tab.onStateChange = (on, _) =>
            {
                // A tab going off keeps the shelf, so it can't undo the choice of the one going
                // on, whichever reports first.
                m_shelf = on ? shelf : m_shelf;
                Fill();
            };
        }
    }

    protected override void OnShow() => Fill();

    protected override void OnHide() => m_playing.Alive()?.Stop();

    private static IEnumerable<string> NamesIn(BundleType type, AssetKind kind) =>
        BundleManager.Instance.TryGetAssetBundle(type, out Bundle? bundle)
        ? bundle.paths.Where(path => bundle.KindOf(path) == kind).Select(path => Path.GetFileNameWithoutExtension(path))
        : [];

    private static void StartAlone(string switchName, string name)
    {
        string program = Environment.ProcessPath!;
        // Under the dotnet host the process path is the host's own, so the assembly has to come
        // first: "dotnet game.dll --ship NAME", but "game --ship NAME" otherwise.
        string[] assembly = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
        Process.Start(program, [.. assembly, $"--{switchName}", name, "--profile", PROFILE, "--size", $"{Screen.width}x{Screen.height}"])
            .Dispose();
    }

    private void Fill()
    {
        List<string> names = [.. m_shelf.Names().Where(name => name.Contains(m_search.value, StringComparison.OrdinalIgnoreCase)).Order()];
        // An earlier fill still under way would go on writing its older names into the same
        // buttons.
        StopRoutine(m_filling);
        m_filling = StartRoutine(UIHelper.InitWidgetsGradually(m_entries, names.Count, ENTRIES_IN_VIEW, (index, entry) =>
        {
            entry.InChildren<UILabel>()!.text = names[index];
            entry.OnAction = () => Open(names[index]);
        }));
        m_note.SetTextById("Gallery_Count", names.Count);
        m_scroll.ResetPosition();
    }

    private void Open(string name)
    {
        if (m_shelf.Switch is { } switchName)
        {
            m_note.text = $"./play --{switchName} {name}";
            // Under automation the command is only shown in the note, and no process starts.
            if (!App.automated)
                StartAlone(switchName, name);
        }
        else if (Assets.Find<AudioClip>(name) is { } clip)
        {
            m_playing.Alive()?.Stop();
            m_playing = SoundManager.Play2DSound(clip, 1);
        }
    }

    private sealed record Shelf(string? Switch, Func<IEnumerable<string>> Names);
}
