/*
 * Scores a flight in the space adventure when it ends, one goal object for each configured kind of
 * result. CreateGoal picks the class, and the base constructor hooks the goal to the state's
 * OnAdventureEnd, which later runs Score. Score asks the subclass for a raw result, multiplies it
 * by the configured points and then has the label made. The goals are nested in the state because
 * they read its private timer and configuration.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;
using ResultType = Game.Data.SpaceAdventureConfig.SpaceAdventureResultConfig.ResultType;

namespace Game.Modes;

public sealed partial class SpaceAdventureState
{
    /// <summary>Something that the end of a flight is scored for.</summary>
    public abstract class SpaceGoalBase
    {
        public const string RED_COLOR = "F22500";
        public const string GREEN_COLOR = "7CF049";

        /// <summary>
        /// The raw result in the goal's own unit, such as items or percent, before it is multiplied
        /// into points. Subclasses read it through Result when they make their label.
        /// </summary>
        private int m_internalPointsResult;

        protected SpaceGoalBase(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        {
            GoalConfig = config;
            State = state;
            // Creating a goal is enough to have it scored. The state's event then holds the goal,
            // which lives at least as long as that subscription.
            state.OnAdventureEnd += Score;
        }

        /// <summary>
        /// Stays 0 until the flight's end is scored.
        /// </summary>
        public int PointsAcquired { get; private set; }

        /// <summary>What was reached, in colour where it is nothing; empty until it is scored.</summary>
        public string GoalProgressLabel { get; private set; } = "";

        public SpaceAdventureConfig.SpaceAdventureResultConfig GoalConfig { get; }
        public SpaceAdventureState State { get; }
        public ResultType Type => GoalConfig.ResultTypeValue;
        public abstract string GoalNameKey { get; }
        protected int Result => m_internalPointsResult;

        /// <summary>
        /// Null, with an error logged, for a kind that has no class here, so callers must check. A
        /// new ResultType needs its own case.
        /// </summary>
        public static SpaceGoalBase? CreateGoal(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        {
            switch (config.ResultTypeValue)
            {
                case ResultType.ExitReached:
                    return new ExitReached(config, state);
                case ResultType.TimeLeft:
                    return new SessionTimeLeft(config, state);
                case ResultType.CollectablesFound:
                    return new CollectablesFound(config, state);
                case ResultType.HealthLeftInPercent:
                    return new ShipHealthLeftPercent(config, state);
                default:
                    KzLog.Error($"Implementation for SpaceAdventure Goal {config.ResultTypeValue} not found");
                    return null;
            }
        }

        protected static string Paint(string color, string text) => $"[{color}]{text}[-]";

        /// <summary>
        /// The number decides only the colour when a text is given; an empty text is replaced by
        /// the number itself. Example: 0 with "0/8" gives "[F22500]0/8[-]", while 3 with "3/8"
        /// stays plain.
        /// </summary>
        protected static string GetColoredResult(int result, string text)
        {
            text = text.Length > 0 ? text : Figures.Grouped(result);
            return result > 0 ? text : Paint(RED_COLOR, text);
        }

        /// <summary>
        /// Returns the raw result, not the points: Score does the multiplying.
        /// </summary>
        protected abstract int CalculatePoints(SpaceAdventureEndTrigger endTrigger);

        /// <summary>
        /// Called after CalculatePoints, so Result already holds this flight's value.
        /// </summary>
        protected abstract string MakeProgressLabel(SpaceAdventureEndTrigger endTrigger);

        internal void Score(SpaceAdventureEndTrigger trigger)
        {
            // A flight that is left by hand, or ends for no known reason, is not scored: points
            // and label keep the values they had.
            if (trigger is SpaceAdventureEndTrigger.Unknown or SpaceAdventureEndTrigger.ManualExit)
                return;

            // The order matters: the points and the label are both made from the result stored
            // here.
            m_internalPointsResult = CalculatePoints(trigger);
            PointsAcquired = m_internalPointsResult * GoalConfig.PointsPerResultElement;
            GoalProgressLabel = MakeProgressLabel(trigger);
        }
    }

    private sealed class ExitReached(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        : SpaceGoalBase(config, state)
    {
        public override string GoalNameKey => "AdventureDebriefingWindow_Exit";

        /// <summary>
        /// Either 1 or 0, so the configured points for one element are the whole bonus for getting
        /// out.
        /// </summary>
        protected override int CalculatePoints(SpaceAdventureEndTrigger endTrigger) =>
            endTrigger == SpaceAdventureEndTrigger.ExitPointReached ? 1 : 0;

        /// <summary>
        /// Unlike the other goals, this one colours success too.
        /// </summary>
        protected override string MakeProgressLabel(SpaceAdventureEndTrigger endTrigger) => Result > 0
            ? Paint(GREEN_COLOR, TextStorage.GetText("AdventureDebriefingWindow_yes"))
            : Paint(RED_COLOR, TextStorage.GetText("AdventureDebriefingWindow_no"));
    }

    private sealed class SessionTimeLeft(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        : SpaceGoalBase(config, state)
    {
        /// <summary>
        /// One point of raw result for each full 10 ms. Example: 12,345 ms left give 1,234, and at
        /// 2 points for each element that makes 2,468.
        /// </summary>
        private const int MILLISECONDS_A_POINT = 10;
        private const double MILLISECONDS = 1000;

        public override string GoalNameKey => "AdventureDebriefingWindow_TimeLeft";

        protected override int CalculatePoints(SpaceAdventureEndTrigger endTrigger) =>
            (int)(GetTimeLeft(endTrigger) / MILLISECONDS_A_POINT);

        protected override string MakeProgressLabel(SpaceAdventureEndTrigger endTrigger)
        {
            long left = GetTimeLeft(endTrigger);
            // Passes 1 or 0 only to choose the colour. It goes by the milliseconds and not by
            // Result, so 9 ms left are not painted red although they round down to a result of 0.
            return GetColoredResult(left > 0 ? 1 : 0,
                TextStorage.GetText("AdventureDebriefingWindow_Seconds", Figures.Exact(left / MILLISECONDS)));
        }

        /// <summary>
        /// Time left counts only for a flight that got out: a ship destroyed with 20,000 ms on the
        /// timer gets 0. The timer is read at the moment of the call, once for the result and again
        /// for the label.
        /// </summary>
        private long GetTimeLeft(SpaceAdventureEndTrigger trigger) =>
            trigger is SpaceAdventureEndTrigger.ExitPointReached or SpaceAdventureEndTrigger.ManualExit
                ? State.m_currentTimerTask.MillisecondsLeft : 0;
    }

    private sealed class CollectablesFound(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        : SpaceGoalBase(config, state)
    {
        public override string GoalNameKey => "AdventureDebriefingWindow_ItemsFound";

        /// <summary>
        /// The one kind of collectable that counts here; the others that a flight brings in add
        /// nothing to this goal.
        /// </summary>
        private static CollectableType CollectableType => CollectableType.RatingElement;

        protected override int CalculatePoints(SpaceAdventureEndTrigger endTrigger)
        {
            // Collected items are counted by item id, so the kind must first be turned into its
            // id. Without a configured entry the id is 0, and an id that was not collected counts
            // as 0.
            int item = State.m_gameplayConfig.CollectableData.Find(data => data.Type == CollectableType)?.ItemId ?? 0;
            return State.CollectedItemsCount.GetValueOrDefault(item);
        }

        protected override string MakeProgressLabel(SpaceAdventureEndTrigger endTrigger) =>
            GetColoredResult(Result, Figures.Text($"{Result}/{State.CountPlaced(CollectableType)}"));
    }

    private sealed class ShipHealthLeftPercent(SpaceAdventureConfig.SpaceAdventureResultConfig config, SpaceAdventureState state)
        : SpaceGoalBase(config, state)
    {
        public override string GoalNameKey => "AdventureDebriefingWindow_HeathLeft";

        /// <summary>
        /// The percentage at the end is the raw result, whatever the scored trigger was. Example:
        /// 45 percent at 10 points for each element make 450.
        /// </summary>
        protected override int CalculatePoints(SpaceAdventureEndTrigger endTrigger) => State.Health.PercentHealth;

        protected override string MakeProgressLabel(SpaceAdventureEndTrigger endTrigger) =>
            GetColoredResult(Result, Figures.Text($"{Result}%"));
    }
}
