/*
 * Stages and watches tutorial battles through state actions. An action does its work in OnEnter or
 * polls in OnFrame, and ends its state through Finish, through an event, or, where it only holds
 * something, not by itself. Battle and Driver are the common way to the running battle; both may
 * be null and are looked up afresh at each use, so an action keeps only small flags or the last
 * thing it saw. Ships are given as parallel arrays of ids and levels whose index is the BattlePos,
 * and Create turns one such place into a unit.
 */
namespace Game.Modes;

/// <summary>How lessons stage a battle, and what they wait for in it.</summary>
internal static class BattleActions
{
    private const int NOBODY = HeroCollection.INVALID_ID;

    /// <summary>
    /// Stricter than Battle: null until ArenaMain has been initialised, even if an instance is
    /// already there.
    /// </summary>
    private static ArenaMain? Driver => ArenaMain.Current is { IsInit: true } driver ? driver : null;
    private static BattleInstance? Battle => ArenaMain.Current?.Instance;

    private static bool Exists(int id) => MobData.Exist(id) || HeroData.Exist(id);

    /// <summary>
    /// Null for a place beyond the ids or an id that is neither mob nor hero, which callers take as
    /// an empty place. A missing level becomes 0: with levels [5], place 0 gets level 5 and place 2
    /// gets level 0.
    /// </summary>
    private static IUnitInstance? Create(int[] ids, int[] levels, int place) =>
        place < ids.Length && Exists(ids[place]) ? UnitInstanceBase.Create(ids[place], levels.ElementAtOrDefault(place)) : null;

    /// <summary>Ends by its event where it has one.</summary>
    internal abstract class Wait : StateAction
    {
        [Serialize] protected string? onDone;

        /// <summary>
        /// Makes just one of the two calls: a named event is raised in place of Finish, so the
        /// script's transition for that event has to leave the state.
        /// </summary>
        protected void End()
        {
            if (string.IsNullOrEmpty(onDone))
                Finish();
            else
                Raise(onDone);
        }
    }

    internal abstract class InBattle : StateAction
    {
        /// <summary>Without a battle the action never ends: the script leaves the state by other ways.</summary>
        protected static BattleInstance? Demand()
        {
            // Demand is called from OnEnter only, so this is logged once for an entry and not on
            // every frame.
            if (Battle is null)
                KzLog.Error("Battle not started");
            return Battle;
        }
    }

    /// <summary>
    /// Enters a custom battle in OnEnter, then holds the state until OnFrame sees an initialised
    /// driver, so that what follows finds the scene ready.
    /// </summary>
    private sealed class StartBattle : StateAction
    {
        /// <summary>A fleet is named after the first of these places that is filled.</summary>
        private static readonly int[] s_leaders = [(int)BattlePos.Front, (int)BattlePos.Back, (int)BattlePos.Left, (int)BattlePos.Right];

        [Serialize] private ArmyType playerArmyType = ArmyType.Deck;
        /// <summary>
        /// Read only when the army type is Custom; with Deck, the fleet comes from the campaign
        /// deck.
        /// </summary>
        [Serialize] private int[] playerUnits = [NOBODY, NOBODY, NOBODY, NOBODY], playerUnitsLevels = [1, 1, 1, 1];
        [Serialize] private List<EnemyArmy> enemyArmy = [new()];

        /// <summary>
        /// True from an entry that found the battle core idle until the driver appears or the state
        /// is left.
        /// </summary>
        private bool m_waits;

        public enum ArmyType { Deck = 0, Custom = 1 }

        /// <summary>
        /// Null means valid. One known unit is enough for an army, so empty places are fine, but
        /// each enemy army needs its own; a Deck fleet isn't looked at.
        /// </summary>
        public override string? Check()
        {
            if (playerArmyType == ArmyType.Custom && !playerUnits.Any(Exists))
                return "Invalid player army";
            return enemyArmy.Count == 0 || enemyArmy.Exists(army => !army.enemyUnits.Any(Exists)) ? "Invalid AI army" : null;
        }

        public override void OnEnter()
        {
            // The battle that is under way is not this one, so its start ends nothing here.
            m_waits = BattleCore.State == BattleCore.StateType.Idle;
            if (!m_waits)
            {
                KzLog.Warning($"Unexpected battle state '{BattleCore.State}'");
                return;
            }

            // The game moves to its battle state only after Enter has accepted the sides. A null
            // fleet of the player's skips Enter altogether.
            if (CreateOwn() is { } own && BattleCore.Enter(own, CreateEnemies(), BattleType.Custom))
                GameStateTransitionTask.Start(GameState.Battle);
            else
                KzLog.Error("Start battle failed");
        }

        public override void OnFrame()
        {
            if (!m_waits || Driver is null)
                return;

            // Cleared before Finish, so one entry can't end twice.
            m_waits = false;
            Finish();
        }

        public override void OnExit() => m_waits = false;

        /// <summary>
        /// The index decides the position, so a place without a unit stays empty and the others
        /// don't move up: known ids at 0 and 2 go to positions 0 and 2.
        /// </summary>
        private static Player Fill(Player side, int[] units, int[] levels)
        {
            for (int place = 0; place < units.Length; place++)
            {
                if (Create(units, levels, place) is { } unit)
                    side.AddUnit(unit, (BattlePos)place);
            }

            return side;
        }

        private Player? CreateOwn()
        {
            switch (playerArmyType)
            {
                case ArmyType.Deck:
                    return BattleCore.CreateAgressor(HeroDeckType.Campaign);
                case ArmyType.Custom:
                    return Fill(new Player("", BattleSide.Agressor), playerUnits, playerUnitsLevels);
                default:
                    KzLog.Error($"Case for {playerArmyType} not implemented");
                    return null;
            }
        }

        /// <summary>
        /// Gives one defending Player for each army in the list, or null for all of them as soon as
        /// one army has no unit to be named after.
        /// </summary>
        private List<Player>? CreateEnemies()
        {
            List<Player> armies = [];
            foreach (EnemyArmy army in enemyArmy)
            {
                // Searches in the order of s_leaders and not of the array: with only Left and
                // Right filled, the name comes from Left. A place beyond a short array is looked
                // up as id 0.
                if (s_leaders.Select(place => UnitDataBase.Get(army.enemyUnits.ElementAtOrDefault(place)))
                    .FirstOrDefault(unit => unit is not null) is not { } leader)
                    return null;

                armies.Add(Fill(new Player(leader.Name, BattleSide.Defender), army.enemyUnits, army.enemyUnitsLevels));
            }

            return armies;
        }

        [Serialize]
        public sealed class EnemyArmy
        {
            public int[] enemyUnits = [NOBODY, NOBODY, NOBODY, NOBODY], enemyUnitsLevels = [1, 1, 1, 1];
        }
    }

    /// <summary>Exchanges the ships of a side once the battle runs. It keeps its state until another action's event leaves it.</summary>
    private sealed class SetPlayerArmy : StateAction
    {
        [Serialize] private BattleSide side = BattleSide.Agressor;
        /// <summary>
        /// Places beyond the array's length are left alone: three entries cover positions 0 to 2,
        /// and a ship at position 3 stays.
        /// </summary>
        [Serialize] private int[] playerUnits = [NOBODY, NOBODY, NOBODY], playerUnitsLevels = [1, 1, 1];

        /// <summary>
        /// Keeps OnFrame from repeating the exchange on each frame; OnEnter resets it, so a new
        /// entry exchanges again.
        /// </summary>
        private bool m_done;

        public override string? Check() => playerUnits.Any(Exists) ? null : "Invalid player army";

        public override void OnEnter() => m_done = false;

        public override void OnFrame()
        {
            if (m_done || Driver?.Instance is not { } battle)
                return;

            m_done = true;
            Player army = battle.GetPlayer(side);
            for (int place = 0; place < playerUnits.Length; place++)
            {
                if (Create(playerUnits, playerUnitsLevels, place) is { } unit)
                {
                    battle.Battlefield.ReplaceUnit(unit, army, (BattlePos)place);
                }
                else if (army.GetUnitAt((BattlePos)place) is not null)
                {
                    // A place without a known unit is emptied. The ship has to leave both the
                    // player's army and the battlefield, or the two would disagree about who is
                    // there.
                    army.RemoveUnit((BattlePos)place);
                    battle.Battlefield.RemoveUnit(side, (BattlePos)place);
                }
            }
        }
    }

    /// <summary>Allows one use of an ability, and waits for it. A hand shows how, where a light with one is on.</summary>
    private sealed class SetPredefinedAbility : Wait
    {
        [Serialize] private TutorialLogic.SpecialCases.PredefinedAbility predefinedAbility = new();

        /// <summary>
        /// False when there was no battle on entry. Otherwise OnFrame would take the unset ability
        /// for one that has been used, and end the wait.
        /// </summary>
        private bool m_waits;

        public override void OnEnter()
        {
            m_waits = Battle is not null;
            if (Battle is not { } battle)
            {
                KzLog.Error("Battle not started");
                return;
            }

            // The wait is already on, so if there is still no player data, the next OnFrame ends
            // it.
            if (PlayerData.WorkingCopy is not { } player)
                return;

            // At once, so that nothing which follows in the state is said of it.
            if (!IsPossible(battle))
            {
                KzLog.Info($"No ship can use the ability that the lesson asks of {predefinedAbility.casterPos}");
                End();
                return;
            }

            TutorialLogic.SpecialCases special = player.Tutorial.Special;
            // A null here is the sign that the use is over, both for the focus window and for
            // OnFrame.
            special.predefinedAbility = predefinedAbility;
            UICore.Instance.GetWindow<FocusWindow>().StayUntil(() => special.predefinedAbility is null);
            // Without a living target ship, as a click may have none, there is nothing for the
            // drag effect to point to.
            if (Target(battle) is { } target)
                UICore.Instance.GetWindow<FocusWindow>().GetActiveDragEffect()?.SetDragTarget(target.GetCollider()?.obj);
        }

        public override void OnFrame()
        {
            if (!m_waits)
                return;

            // The player may have come with another fleet, or the target may have been lost: then nothing else would be allowed either.
            TutorialLogic.SpecialCases? special = PlayerData.WorkingCopy?.Tutorial.Special;
            if (special?.predefinedAbility is not null && Battle is { } battle && !IsPossible(battle))
                special.predefinedAbility = null;
            // Covers an ability cleared elsewhere, one given up just above, and missing player
            // data; each ends the wait in this same frame.
            if (special?.predefinedAbility is null)
                End();
        }

        /// <summary>
        /// Only a living Ship counts; any other kind of unit at that position gives null.
        /// </summary>
        private Ship? Target(BattleInstance battle) =>
            battle.GetPlayer(predefinedAbility.targetSide)
                .GetUnit(predefinedAbility.targetPos) is Ship { IsDead: false } target ? target : null;

        /// <summary>
        /// A click needs no more than a living caster. A drag also needs a living target ship and
        /// an ability that may be dragged.
        /// </summary>
        private bool IsPossible(BattleInstance battle) =>
            battle.GetPlayer(predefinedAbility.casterSide).GetUnit(predefinedAbility.casterPos) is { IsDead: false } caster
                && (predefinedAbility.click || (Target(battle) is not null && !IsOnlyTapped(caster)));

        /// <summary>
        /// A caster without an active ability, or without data for it, counts as only tapped, which
        /// rules a drag out.
        /// </summary>
        private static bool IsOnlyTapped(Unit caster) =>
            caster.ActiveAbility is not { Data: { } data } || data.Tags.Has(AbilityTags.Type.ForbidDragAndDrop);
    }

    /// <summary>
    /// As long as its state lasts, an ability of the player's stays full, and the automatic player leaves it alone: he might have fired
    /// what the lesson is about to ask for, and while the fire is held nothing charges it again.
    /// </summary>
    private sealed class KeepAbilityReady : StateAction
    {
        [Serialize] private BattlePos position = BattlePos.Front;

        /// <summary>
        /// Acts at once, so the ability is ready in the entering frame and not one later.
        /// </summary>
        public override void OnEnter() => OnFrame();

        public override void OnFrame()
        {
            if (Battle is not { } battle)
                return;

            // Repeated on every frame, so a battle that begins while the state lasts is covered
            // too.
            battle.Round.SetEnabled(RoundFeatures.AgressorAi, false);
            // Only NotAvailable is changed; a charge in any other state is left to run its course.
            if (battle.Agressor.GetUnit(position)?.GetCharge(AbilityType.Active, 0) is { State: AbilityChargeState.NotAvailable } charge)
                charge.State = AbilityChargeState.Available;
        }

        /// <summary>
        /// Goes back to the driver's own setting, not to what the round had on entry; without a
        /// driver the automatic player stays off.
        /// </summary>
        public override void OnExit() => Battle?.Round.SetEnabled(RoundFeatures.AgressorAi, Driver?.AgressorAiEnabled == true);
    }

    private sealed class WaitBattleState : Wait
    {
        [Serialize] private WaitedState state = WaitedState.InBattle;
        [Serialize] private Kind battleType = Kind.Any;

        /// <summary>
        /// The last pair of team indices seen, by which IsMet notices that a side has moved on to
        /// another team.
        /// </summary>
        private (int, int)? m_teams;

        public enum WaitedState { NotInBattle = 0, SceneLoaded = 1, InBattle = 2, RoundEnd = 3, BattleEnd = 4 }

        public enum Kind { Any = 0, Arena = 1 }

        private static (int, int)? Teams => Battle is { } battle ? (battle.AgressorIndex, battle.DefenderIndex) : null;

        public override void OnEnter() => m_teams = Teams;

        public override void OnFrame()
        {
            // Must come before m_teams is updated, or the change that IsMet looks for would be
            // gone. While there is no battle the old pair is kept.
            bool isMet = IsMet();
            m_teams = Teams ?? m_teams;
            if (isMet)
                End();
        }

        private bool IsMet()
        {
            // Without an arena only NotInBattle can be met, and only once both the battle core and
            // the game state have left the battle.
            if (ArenaMain.Current is null)
                return state == WaitedState.NotInBattle && BattleCore.State == BattleCore.StateType.Idle
                    && GameCore.Instance?.GameState != GameState.Battle;
            // Asked before the battle is looked at, so battleType has no say in it.
            if (state == WaitedState.SceneLoaded)
                return Driver is not null;
            if (Battle is not { } battle || battleType == Kind.Arena && battle.Type != BattleType.Arena)
                return false;

            // RoundEnd is also met by a change of teams, in case the state itself passed between
            // two frames: (0, 0) turning into (0, 1) is enough. NotInBattle falls to the default,
            // since an arena still exists here.
            return state switch
            {
                WaitedState.InBattle => battle.State == BattleInstanceState.RoundActive,
                WaitedState.RoundEnd => battle.State == BattleInstanceState.RoundEnd || m_teams is not null && m_teams != Teams,
                WaitedState.BattleEnd => battle.State == BattleInstanceState.BattleEnd,
                _ => false,
            };
        }
    }

    /// <summary>A round that is in that state already doesn't count.</summary>
    private sealed class WaitBattleRoundState : Wait
    {
        [Serialize] private RoundState roundState = RoundState.Run;

        /// <summary>Any round when negative.</summary>
        [Serialize] private int number = 1;

        /// <summary>
        /// The last state seen, Idle if there was no battle on entry. Only a change from it is
        /// judged.
        /// </summary>
        private RoundState m_seen;

        public override void OnEnter() => m_seen = Battle?.Round.State ?? RoundState.Idle;

        public override void OnFrame()
        {
            if (Battle?.Round is not { } round || round.State == m_seen)
                return;

            // Remembered even when it doesn't match, so that leaving the wanted state and coming
            // back counts. Entered during Run and waiting for Run, the action needs another state
            // first, then Run in a round with the right number.
            m_seen = round.State;
            if (m_seen != roundState || number >= 0 && number != round.Number)
                return;

            // Makes both calls, unlike End, which makes one or the other.
            Raise(onDone);
            Finish();
        }
    }

    /// <summary>
    /// Ends when the first charge of that type is available, at once if it already is on entry. A
    /// missing unit or charge just keeps it waiting.
    /// </summary>
    private sealed class WaitUnitCharge : InBattle
    {
        [Serialize] private BattleSide side = BattleSide.Agressor;
        [Serialize] private BattlePos position = BattlePos.Left;
        [Serialize] private AbilityType abilityType = AbilityType.Active;

        public override void OnEnter()
        {
            if (Demand() is not null)
                OnFrame();
        }

        public override void OnFrame()
        {
            if (Battle?.GetPlayer(side).GetUnit(position)?.GetCharge(abilityType, 0) is { State: AbilityChargeState.Available })
                Finish();
        }
    }

    private sealed class SetUnitCharge : InBattle
    {
        [Serialize] private BattleSide side = BattleSide.Agressor;
        [Serialize] private BattlePos position = BattlePos.Left;
        [Serialize] private AbilityType abilityType = AbilityType.Active;
        [Serialize] private Mode mode = Mode.Value;
        /// <summary>
        /// Goes to AddTime01 in Value mode, and becomes the charge's SpeedChange in Speed mode.
        /// </summary>
        [Serialize] private float value01 = 1;

        public enum Mode { Value = 0, Speed = 1 }

        public override void OnEnter()
        {
            if (Demand() is not { } battle)
                return;

            if (battle.GetPlayer(side).GetUnit(position)?.GetCharge(abilityType, 0) is { } charge)
            {
                if (mode == Mode.Speed)
                {
                    charge.SpeedChange = value01;
                }
                else
                {
                    // Has to come first: in the other order it would overwrite any state that
                    // AddTime01 brings about.
                    charge.State = AbilityChargeState.NotAvailable;
                    charge.AddTime01(value01);
                }
            }

            // Reached even if the unit or its charge is missing, so the script goes on with
            // nothing changed.
            Finish();
        }
    }

    /// <summary>
    /// Switches a feature of the current round and ends at once. Leaving the state doesn't switch
    /// it back, so a lesson that needs it restored has to use a second action.
    /// </summary>
    private sealed class SetBattleFeature : InBattle
    {
        [Serialize] private RoundFeatures feature = RoundFeatures.ActiveAbilities;
        [Serialize] private bool enabled = true;

        public override void OnEnter()
        {
            if (Demand() is not { } battle)
                return;

            battle.Round.SetEnabled(feature, enabled);
            Finish();
        }
    }
}
