/*
 * Shows the background and texts that belong to Mode and takes the player to that mode on request.
 * Mode has to be set before the window is shown, since OnShow picks the background by it and
 * OnFill builds the text keys from it. The go button reports the press, runs OnClick, hides the
 * window and calls SwitchToMode; the back input and a click on the background only close it.
 */
namespace Game.UI;

/// <summary>Announces a mode that the player's new level has opened, and leads there.</summary>
public sealed class GameModeUnlockedWindow : Window
{
    [Serialize] private UILabel m_name = null!, m_desc = null!;
    [Serialize, GameTag(Tag_UIForm.GameModeUnlockedWindow_GoButton)] private UIButton2 m_goButton = null!;
    [Serialize] private SceneObject? m_arenaBackground, m_crusadeBackground, m_challengeBackground, m_shipGraveyardBackground,
        m_containerBackground;
    [Serialize] private SceneObject? m_titanBackground, m_grandArenaBackground, m_clansBackground, m_crewBackground, m_destroyerBackground;

    public UIHelper.TGameMode Mode { get; set; }

    /// <summary>Runs before the player is led there.</summary>
    public Action? OnClick { get; set; }

    public override UILocation AttachedLocation => UILocation.GameModeUnlocked;

    public void SwitchToMode()
    {
        // Containers and Crew have no lobby slot and get cases of their own. The others are led to
        // the slot that GetSlot names, and a mode without one leads nowhere.
        switch (Mode)
        {
            case UIHelper.TGameMode.Containers:
                GameStateTransitionTask.Start(GameState.Lobby);
                break;
            case UIHelper.TGameMode.Crew:
                GameStateTransitionTask.Start(GameState.Lobby, static () => WindowStack.Create().Push<CrewWindow>());
                break;
            case var mode when GetSlot(mode) is { } slot:
                LobbyWindow.SwitchToMode(slot);
                break;
        }
    }

    protected override void OnInit()
    {
        m_goButton.OnAction = Go;
        BindInputEvent(InputEvent.Next, m_goButton);
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
    }

    protected override void OnShow()
    {
        // Flappy shares the background of Crusade, though GetSlot sends it to a slot of its own. A
        // mode not listed gives null, and no background is shown.
        SceneObject? shown = Mode switch
        {
            UIHelper.TGameMode.Arena => m_arenaBackground,
            UIHelper.TGameMode.Crusade or UIHelper.TGameMode.Flappy => m_crusadeBackground,
            UIHelper.TGameMode.Containers => m_containerBackground,
            UIHelper.TGameMode.Challenge => m_challengeBackground,
            UIHelper.TGameMode.ShipGraveyard => m_shipGraveyardBackground,
            UIHelper.TGameMode.Titan => m_titanBackground,
            UIHelper.TGameMode.GrandArena => m_grandArenaBackground,
            UIHelper.TGameMode.Clans => m_clansBackground,
            UIHelper.TGameMode.Crew => m_crewBackground,
            UIHelper.TGameMode.Destroyer => m_destroyerBackground,
            _ => null,
        };
        SceneObject?[] backgrounds =
        [
            m_arenaBackground, m_crusadeBackground, m_challengeBackground, m_shipGraveyardBackground, m_containerBackground,
            m_titanBackground, m_grandArenaBackground, m_clansBackground, m_crewBackground, m_destroyerBackground,
        ];
        // Goes through all backgrounds, so that one left from an earlier mode is switched off. If
        // none was chosen, only missing ones equal null, and those are skipped.
        foreach (SceneObject? background in backgrounds)
            background?.SetActive(background == shown);
    }

    protected override void OnFill()
    {
        // The enum member's name is part of the key: Arena gives
        // GameModeUnlockedWindow_Arena_Name. Renaming a member therefore changes its text keys and
        // the action that Go reports.
        m_name.SetTextById($"GameModeUnlockedWindow_{Mode}_Name");
        m_desc.SetTextById($"GameModeUnlockedWindow_{Mode}_Desc");
    }

    /// <summary>
    /// Keeps a callback from running at a later showing for another mode.
    /// </summary>
    protected override void OnHide() => OnClick = null;

    [Sample]
    private static void Arena(GameModeUnlockedWindow window) => window.Mode = UIHelper.TGameMode.Arena;

    [Sample]
    private static void Destroyer(GameModeUnlockedWindow window) => window.Mode = UIHelper.TGameMode.Destroyer;

    [Sample]
    private static void ShipGraveyard(GameModeUnlockedWindow window) => window.Mode = UIHelper.TGameMode.ShipGraveyard;

    private static LobbySlotType? GetSlot(UIHelper.TGameMode mode) => mode switch
    {
        UIHelper.TGameMode.Arena => LobbySlotType.Arena,
        UIHelper.TGameMode.Crusade => LobbySlotType.Crusade,
        UIHelper.TGameMode.Challenge => LobbySlotType.Challenge,
        UIHelper.TGameMode.ShipGraveyard => LobbySlotType.ShipGraveyard,
        UIHelper.TGameMode.Flappy => LobbySlotType.Trials,
        UIHelper.TGameMode.Titan => LobbySlotType.Boss,
        UIHelper.TGameMode.GrandArena => LobbySlotType.GrandArena,
        UIHelper.TGameMode.Clans => LobbySlotType.Clans,
        UIHelper.TGameMode.Destroyer => LobbySlotType.Destroyer,
        _ => null,
    };

    private void Go()
    {
        // ShipGraveyard gives game_mode_unlocked_go_shipgraveyard. The invariant culture keeps the
        // name the same whatever the device's language.
        EventManager.SendNewPlayerAction($"game_mode_unlocked_go_{Mode}".ToLowerInvariant());
        // Runs before Hide, because OnHide clears OnClick.
        Guard(OnClick);
        Hide();
        SwitchToMode();
    }
}
