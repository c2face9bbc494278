namespace Game.Modes;

/// <summary>Lights on what the player has to press next.</summary>
internal static class FocusActions
{
    private const float AT_ONCE = 0.00001f;

    /// <summary>How far from a mission the player's ship waits.</summary>
    private const float NEAR = 10;

    /// <summary>The share of the screen that a light needs around it.</summary>
    private const float EDGE = 0.1f;

    private static EpisodeMap? Map => EpisodeMap.Instance;

    /// <param name="place">In shares of the screen, like the margin.</param>
    private static bool IsOnScreen(Vector3? place, float margin)
    {
        return place is { } seen && IsInside(seen.x) && IsInside(seen.y);

        bool IsInside(float share) => share > margin && share < 1 - margin;
    }

    /// <summary>The map's camera follows the ship.</summary>
    private static void SendNear(Vector3 place, float distance) => Map?.Ship?.Position = place - new Vector3(distance, 0, distance);

    /// <summary>A light waits for its turn, and while any window lies over the place that it would show.</summary>
    internal abstract class Focus(FocusEffectType usual) : StateAction
    {
        [Serialize] protected FocusEffectType type = usual;
        [Serialize] protected float scale = 1;
        [Serialize] protected bool blackout = true;
        [Serialize] protected Vector2 offset;

        public override string? Check() => scale < 0 ? "Scale less then zero" : null;

        /// <returns>Whether the action is done.</returns>
        protected abstract bool Step();

        protected bool IsHeld(SceneObject? target) =>
            (target is not null && FocusWindow.IsCovered(target)) || !Attention.Take(machine, target?.InParents<Window>());

        /// <returns>
        /// False as long as the light has to wait, also for a button that is still switched off. A control that isn't shown needs none.
        /// </returns>
        protected bool Light(Form? control, bool hideOnAnyClick = false, bool hideOnMissClick = false)
        {
            if (control is not { live: true })
                return true;
            if (control is IEnableable { isEnabled: false } || IsHeld(control.obj))
                return false;

            UICore.UIFormManager?.Focus(control, offset, type, hideOnAnyClick, blackout, scale);
            UICore.Instance.GetWindow<FocusWindow>().GetEffect(type)?.HideOnMissClick = hideOnMissClick;
            return true;
        }

        protected void Aim(SceneObject target, Action onClick, bool hideOnMissClick = false)
        {
            if (FocusWindow.Open().SetSceneObject(target, type) is not { } effect)
                return;

            effect.SetScale(scale);
            effect.BlackoutEnabled = blackout;
            effect.HideOnMissClick = hideOnMissClick;
            effect.onClick = onClick;
        }
    }

    /// <summary>Tries again in each frame until it succeeds.</summary>
    internal abstract class RetriedFocus() : Focus(FocusEffectType.Push3)
    {
        public override void OnEnter() => Try();

        public override void OnFrame() => Try();

        private void Try()
        {
            if (UICore.IsLoaded && Step())
                Finish();
        }
    }

    internal abstract class DelayedFocus(FocusEffectType usual) : Focus(usual)
    {
        [Serialize] protected float delay;

        private float m_left;

        public override void OnEnter()
        {
            m_left = delay;
            if (m_left <= AT_ONCE)
                Try();
        }

        public override void OnFrame()
        {
            m_left -= Time.delta;
            if (m_left < 0)
                Try();
        }

        public override string? Check() => base.Check() ?? (delay < 0 ? "Delay less then zero" : null);

        private void Try()
        {
            m_left = 0;
            if (UICore.IsLoaded && Step())
                Finish();
        }
    }

    private sealed class FocusUIWidget() : DelayedFocus(FocusEffectType.Push2)
    {
        [Serialize] private Mode mode = Mode.Form;
        [Serialize] private Tag_UIForm button = Tag_UIForm.AbilityPanel_FrontButton;
        [Serialize] private Tag_UIWidget widget = Tag_UIWidget.None;

        /// <summary>A tap anywhere is one on the control. With the second, a tap beside it only puts the light out.</summary>
        [Serialize] private bool hideOnAnyClick, hideOnMissClick;

        /// <summary>Nothing depends on it; scripts may name it.</summary>
        [Serialize] private bool force { get; set; }

        public enum Mode { Form = 0, Widget = 1 }

        protected override bool Step()
        {
            if (mode == Mode.Widget)
            {
                if (IsHeld(null))
                    return false;

                UICore.UIWidgetManager?.Focus(widget, offset, type, hideOnAnyClick, blackout, scale);
                return true;
            }

            StatusPanel panel = UICore.Instance.GetWindow<StatusPanel>();
            if (button == Tag_UIForm.StatusPanel_DropoutMenu && panel.live)
                panel.CloseDropoutMenu();

            if (mode == Mode.Form && UICore.UIFormManager?.GetForm(button) is { } form)
                return Light(form, hideOnAnyClick, hideOnMissClick);

            // It reports that no window bears such a tag.
            if (mode == Mode.Form)
                UICore.UIFormManager?.Focus(button, offset, type, hideOnAnyClick, blackout, scale);
            return true;
        }
    }

    private sealed class FocusFleetShip() : DelayedFocus(FocusEffectType.Push2)
    {
        [Serialize] private WindowType window = WindowType.Fleet;
        [Serialize] private int shipId = HeroCollection.INVALID_ID;
        [Serialize] private bool hideOnAnyClick;

        public enum WindowType { Fleet = 0, AddExp = 1, Deck = 2 }

        protected override bool Step()
        {
            Window? page = window switch
            {
                WindowType.Fleet => UICore.Instance.GetWindow<FleetWindow>(),
                WindowType.AddExp => UICore.Instance.GetWindow<AddExpWindow>(),
                WindowType.Deck => UICore.Instance.GetWindow<DeckWindow>(),
                _ => null,
            };
            Form? card = page switch
            {
                FleetWindow fleet => Reveal(
                    fleet.ShipWidgets.FirstOrDefault(shown => shown.live && (shown.Ship?.Id ?? shown.Preview?.Hero.Id) == shipId),
                        fleet.SetWidgetOnScreen),
                AddExpWindow gifts => Reveal(
                    gifts.ShipWidgets.FirstOrDefault(shown => shown.live && shown.Ship?.Id == shipId), gifts.SetWidgetOnScreen),
                DeckWindow deck => Reveal(
                    deck.ShipWidgets.FirstOrDefault(shown => shown.live && shown.Ship?.Id == shipId), deck.SetWidgetOnScreen),
                _ => null,
            };

            // A filter may have hidden the ship. The list needs a moment to show her.
            if (card is null && page is { live: true } && page.InChildren<FleetFilter>()?.ShowAll() == true)
                return false;
            return Light(card, hideOnAnyClick);
        }

        private static T? Reveal<T>(T? card, Action<T> reveal) where T : Form
        {
            if (card is not null)
                reveal(card);
            return card;
        }
    }

    /// <summary>Any thing of the scene, by its name. Nothing happens to it when it is tapped.</summary>
    private sealed class FocusGameObject() : DelayedFocus(FocusEffectType.Push3)
    {
        [Serialize] private string? path;

        protected override bool Step()
        {
            if (string.IsNullOrEmpty(path))
                return true;
            if (SceneObject.Find(path) is not { } target || IsHeld(target))
                return false;

            Aim(target, static () => { });
            return true;
        }
    }

    private sealed class FocusLobbyNode : RetriedFocus
    {
        [Serialize] private LobbySlotType slotType = LobbySlotType.Campaign;
        [Serialize] private bool hideOnMissClick;

        protected override bool Step()
        {
            LobbyWindow lobby = UICore.Instance.GetWindow<LobbyWindow>();
            if (!lobby.live || lobby.Panel.GetSlot(slotType, out int index) is not { live: true } slot || IsHeld(slot.obj))
                return false;

            lobby.Panel.EmulateScroll(index);
            Aim(slot.obj, () => lobby.Panel.EmulateClick(slot), hideOnMissClick);
            return true;
        }
    }

    private sealed class FocusMissionNode : RetriedFocus
    {
        [Serialize] private Mode mode = Mode.Click;
        [Serialize] private MissionIdMode missionIdMode = MissionIdMode.Defined;
        [Serialize] private int missionId = -1;

        public enum Mode { Click = 0 }

        public enum MissionIdMode { Defined = 0, RecomendedNormal = 1, RecomendedHard = 2, RecomendedSide = 3 }

        private int? Wanted
        {
            get
            {
                if (missionIdMode == MissionIdMode.Defined)
                    return missionId;

                if (EpisodeStorage.Instance.OrderedItems.FirstOrDefault() is not { } first)
                    return null;

                PlayerData.Current.TryAndGetRecommendedMissions(first, out MissionData? normal, out MissionData? hard, out _,
                    out MissionData? side);
                return missionIdMode switch
                {
                    MissionIdMode.RecomendedNormal => normal?.Id,
                    MissionIdMode.RecomendedHard => hard?.Id,
                    _ => side?.Id,
                };
            }
        }

        public override void OnEnter()
        {
            KzLog.Info("[Fsmkit] FocusMissionNode.OnEnter()");
            base.OnEnter();
        }

        protected override bool Step()
        {
            // Under a page the node can't be seen.
            if (WindowStack.Instance?.Peek?.WindowType != typeof(CampaignPanel) || Map is not { live: true } map || Wanted is not { } id
                || map.GetFocusEffectObject(id) is not { } node || IsHeld(node.obj))
                return false;

            Aim(node.obj, mode == Mode.Click ? () => map.EmulateClick(node) : static () => { });
            return true;
        }
    }

    /// <summary>
    /// The player may have flown off, be still under way, or make the game's window narrower, and a light beyond the edge would leave him
    /// with a dark screen.
    /// </summary>
    private sealed class KeepLightInSight : StateAction
    {
        public override void OnFrame()
        {
            if (!UICore.IsLoaded || UICore.Instance.GetWindow<FocusWindow>() is not { live: true, LitThing: { } lit }
                || Map is not { live: true, Ship: { } ship } map || IsOnScreen(map.Foresee(lit.transform.position), EDGE))
                return;

            // Often he needs only to stop.
            if (ship.HasDestination)
                ship.ResetDestination();
            else
                SendNear(lit.transform.position, NEAR);
        }
    }

    /// <summary>Waits until a ship can be seen fighting.</summary>
    private sealed class FocusUnit : RetriedFocus
    {
        [Serialize] private BattleSide side = BattleSide.Agressor;
        [Serialize] private BattlePos position = BattlePos.Left;
        /// <summary>How the ship would be pressed; nothing depends on it.</summary>
        [Serialize] private Mode mode { get; set; } = Mode.LongTap;

        public enum Mode { Click = 0, LongTap = 1 }

        protected override bool Step() => ArenaMain.Current?.Instance is { State: BattleInstanceState.RoundActive } battle
            && battle.GetPlayer(side).Units.FirstOrDefault(unit => unit.Cell?.Position == position) is Ship ship && ship.GetCollider();
    }

    private sealed class EnableFocusClick : StateAction
    {
        [Serialize] private bool enable = true;

        public override void OnEnter()
        {
            if (UICore.IsLoaded)
                UICore.Instance.GetWindow<FocusWindow>().ClickEnabled = enable;
            Finish();
        }
    }

    private sealed class HideDialogAndFocus : StateAction
    {
        public override void OnEnter()
        {
            if (UICore.IsLoaded)
            {
                UICore.Instance.HideWindow<StoryWindow>();
                UICore.Instance.HideWindow<FocusWindow>();
            }

            Finish();
        }
    }

    /// <summary>
    /// Brings the player's ship to a mission, also on another map. Where none is named, that is the one which he has to fight next.
    /// </summary>
    private sealed class TravelToMission : StateAction
    {
        [Serialize] private int missionId = -1;

        public override void OnEnter()
        {
            EpisodeMap.TeleportToMission(missionId == -1 ? Campaign.NextMission : MissionData.Get(missionId), null);
            Finish();
        }
    }

    /// <summary>Puts the player's ship beside a mission that the screen's edge or the ship itself would hide.</summary>
    private sealed class SetMissionShipPos : StateAction
    {
        private const float MARGIN = 0.2f;

        [Serialize] private int missionId = -1;
        [Serialize] private float minDistance = NEAR;

        public override void OnFrame()
        {
            if (Map is not { } map || map.Ship is not { } ship || Camera.main is null)
                return;

            if (map.GetFocusEffectObject(missionId) is { } node)
            {
                Vector3 place = node.transform.position;
                if (!IsOnScreen(Camera.main.WorldToViewport(place), MARGIN) || Vector3.Distance(ship.Position, place) < minDistance)
                    SendNear(place, minDistance);
            }

            Finish();
        }
    }
}
