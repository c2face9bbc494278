namespace Game.Modes;

/// <summary>Where the player is. Whatever he has done, a lesson finds him again by these, and leads on from there.</summary>
internal static class PlaceActions
{
    /// <summary>Raises the name of the page on which the player has come to rest, or else "Elsewhere".</summary>
    private sealed class LookAround : StateAction
    {
        private const string ELSEWHERE = "Elsewhere", BATTLE = "Battle", OTHER_MAP = "OtherMap", ARENA_FLEET = "ArenaFleet";

        /// <summary>Pages follow each other; a lesson that was faster would light one that goes.</summary>
        private const float REST = 0.5f;

        /// <summary>Pages about another mission count as "Elsewhere", and a map without it as "OtherMap".</summary>
        [Serialize] private int missionId = -1;

        /// <summary>Nothing is raised as long as the player stays there.</summary>
        [Serialize] private string? here;

        private string? m_place;
        private double m_since;

        public override void OnEnter() => m_place = null;

        public override void OnFrame()
        {
            string? place = UICore.IsLoaded ? Find() : null;
            if (place != m_place)
            {
                m_place = place;
                m_since = Time.real;
            }
            if (place is null || place == here || Time.real - m_since < REST)
                return;

            // The second is heard only where the state has no way for the first.
            Raise(place);
            Raise(ELSEWHERE);
        }

        /// <returns>Null while the player can't act there.</returns>
        private string? Find()
        {
            if (GameStateTransitionTask.Started > 0)
                return null;
            if (GameCore.Instance?.GameState == GameState.Battle)
                return ArenaMain.Current is { IsInit: true } ? BATTLE : null;

            // The lesson's own words may lie over the page to which he has gone meanwhile.
            Window? words = here is null ? null : UICore.Instance.GetWindow<StoryWindow>();
            if (WindowStack.Instance?.Peek?.WindowType is not { } type || UICore.Instance.GetWindow(type) is not { } page
                || !page.IsActive() || FocusWindow.IsCovered(page.obj, words))
                return null;

            return page switch
            {
                CampaignBriefingWindow briefing when IsOther(briefing.CurrentContext?.Mission) => ELSEWHERE,

                // Other modes have fleets of their own, and only the arena's has a lesson.
                DeckWindow { CurrentMode: DeckWindow.Mode.Arena } => ARENA_FLEET,
                DeckWindow deck when deck.Mission is null || IsOther(deck.Mission) => ELSEWHERE,
                CampaignPanel when missionId >= 0 && EpisodeMap.Instance?.GetFocusEffectObject(missionId) is null => OTHER_MAP,
                ContainersWindow chests => chests.Place,
                _ => type.Name,
            };
        }

        private bool IsOther(MissionData? mission) => missionId >= 0 && mission?.Id != missionId;
    }

    /// <summary>Lights what leads from the present page towards a place of the game: out of a page, and in from the lobby.</summary>
    private sealed class FocusWay() : FocusActions.DelayedFocus(FocusEffectType.Push2)
    {
        [Serialize] private GameState to;

        protected override bool Step() => Light(WayFrom(WindowStack.Instance?.Peek?.WindowType));

        private static Form? Tagged(Tag_UIForm way) => UICore.UIFormManager?.GetForm(way);

        private Form? WayFrom(Type? page) => page?.Name switch
        {
            nameof(LobbyWindow) when to == GameState.Hangar => Tagged(Tag_UIForm.Lobby_FleetButton),
            nameof(LobbyWindow) when to == GameState.Campaign_EpisodeMap => Tagged(Tag_UIForm.Lobby_CampaignButton),
            nameof(CampaignPanel) => Tagged(Tag_UIForm.CampaignPanel_HomeButton),
            nameof(CampaignBriefingWindow) when to != GameState.Campaign_EpisodeMap =>
                UICore.Instance.GetWindow<CampaignBriefingWindow>().BackButton,
            nameof(ContainersWindow) => Tagged(Tag_UIForm.Containers_BackButton),
            nameof(FleetWindow) => Tagged(Tag_UIForm.FleetWindow_BackButton),
            nameof(ShipWindow) => Tagged(Tag_UIForm.StatusPanel_BackButton),
            _ => null,
        };
    }

    /// <summary>Ends when what its state has lit is out again: pressed, covered or gone. The state after it asks which.</summary>
    internal sealed class WaitLightOut : BattleActions.Wait
    {
        public override void OnFrame()
        {
            if (!active.Any(static action => action is FocusActions.Focus) && !UICore.Instance.GetWindow<FocusWindow>().live)
                End();
        }
    }

    /// <summary>Ends when the player's ship stands, or its map is left.</summary>
    private sealed class WaitMapShip : StateAction
    {
        public override void OnFrame()
        {
            if (EpisodeMap.Instance is not { live: true, Ship.HasDestination: true })
                Finish();
        }
    }
}
