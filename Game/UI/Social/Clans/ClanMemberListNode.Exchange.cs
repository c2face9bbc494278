/*
 * Fills the exchange part of a member's row: the blueprint he asked for today, how many have come
 * in, and a button to ask on the player's own row or to give on another's. ShowExchange is the
 * last step of a full SetContent, which has stopped any earlier countdown first, so the routine
 * field never has to hold two. On the player's own row the countdown takes over the request text
 * until the next day starts.
 */
namespace Game.UI;

// Each member may ask for the blueprints of one ship a day, and whoever has some can give them.
public sealed partial class ClanMemberListNode
{
    [Serialize] private UIButton2? m_requestButton, m_giveButton;
    [Serialize] private UILabel? m_requestText, m_requestedBlueprintCount, m_requestedShip;
    [Serialize] private ItemWidget? m_requestedBlueprint;

    /// <summary>He has got all that he asked for today.</summary>
    [Serialize] private SceneObject? m_requestFilled;

    private Routine? m_blueprintsTimerRoutine;

    private void ShowExchange(ClanMemberLeaderboardInfo member, bool isOwn)
    {
        int wanted = GeneralData.Current.Clans.BlueprintRequestCount;
        // The data keeps the last request from earlier days too, so it counts only if made at or
        // after the start of the current GMT day.
        bool hasAsked = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDayStartGMT0) <= member.LastRequestedTime;
        // With a limit of 10, a request that has received 7 is open and one that has received 10
        // is not; the latter shows the filled mark below.
        bool isOpen = hasAsked && member.RequestedBlueprintId >= 1 && member.RequestedBlueprintCount < wanted;
        m_requestButton?.obj.SetActive(isOwn);
        m_requestButton?.isEnabled = !hasAsked;
        m_requestButton?.OnAction = () =>
        {
            FleetWindow.ResetScroll = true;
            WindowStack.Instance?.Push<FleetWindow>(static _ => FleetWindow.IsExchange = true);
        };
        if (isOwn && hasAsked && m_requestText != null)
            m_blueprintsTimerRoutine = StartRoutine(CountDown(m_requestText));
        else
            m_requestText?.SetTextById("ClanExchangeWindow_Request");

        m_requestedShip?.text = hasAsked ? ItemHelper.GetCurrentItemData(member.RequestedBlueprintId)?.AssociatedShip?.Name ?? "" : "";
        m_requestedBlueprint?.obj.SetActive(hasAsked && member.RequestedBlueprintId >= 1);
        // With no valid id the widget keeps its earlier content, which does no harm as the line
        // above has hidden it.
        if (member.RequestedBlueprintId >= 1)
            m_requestedBlueprint?.SetContent(member.RequestedBlueprintId, member.RequestedBlueprintCount);
        m_requestedBlueprint?.SetActiveBlueprint(isOpen);
        m_requestFilled?.SetActive(hasAsked && !isOpen);
        m_giveButton?.obj.SetActive(!isOwn);
        m_giveButton?.isEnabled = isOpen;
        m_giveButton?.OnAction = () =>
        {
            PlayerData player = PlayerData.Current;
            // Worked out at the tap, so it follows the inventory of that moment: with 10 wanted, 7
            // received and 5 owned, 3 are given.
            int count = Math.Min(wanted - member.RequestedBlueprintCount, player.Inventory.GetCount(member.RequestedBlueprintId));
            ModalWindowManager.Instance.AddModalTask(
                new GiveBlueprintsTask(member.ClientId, player.Name, member.RequestedBlueprintId, count));
        };
        m_requestedBlueprintCount?.text = Figures.Text($"{(hasAsked ? member.RequestedBlueprintCount : 0)}/{wanted}");
    }

    /// <summary>Until the player may ask again.</summary>
    private static IEnumerator CountDown(UILabel label)
    {
        var second = Wait.RealSeconds(1);
        // The time left is taken from the clock on each pass rather than counted down, so late
        // frames add no drift.
        for (TimeSpan left; (left = TimeManager.NextDayStartGMT0 - TimeManager.CurrentDateTimeGMT0) > TimeSpan.Zero;)
        {
            label.text = UIHelper.TimeSpanToString(left, withDays: false);
            yield return second;
        }

        // Reached only when the time has run out, not when StopCountdown ends the routine early.
        ClanDescriptionObserverTask.HearOfChange();
    }

    /// <summary>
    /// Without this a row filled with another member would have the old countdown still writing
    /// into its request text.
    /// </summary>
    private void StopCountdown()
    {
        StopRoutine(m_blueprintsTimerRoutine);
        m_blueprintsTimerRoutine = null;
    }
}
