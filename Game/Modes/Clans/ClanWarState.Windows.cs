namespace Game.Modes;

// The dialogs of a repair. The server charges its own price, so none is sent.
public sealed partial class ClanWarState
{
    private static bool IsRestartedByDeveloper => ArenaMain.RestartingByCheat;

    /// <summary>Offers to repair a lost ship for supply.</summary>
    /// <param name="onRefresh">Called when the server has answered, whatever it said.</param>
    public void OnRepairShip(int id, Action? onRefresh)
    {
        if (GetSavedPlayerUnit(id) is { Health01: <= 0 })
            new DelegateTask(Repair(id, onRefresh)).Run();
    }

    private IEnumerator Repair(int id, Action? onRefresh)
    {
        int price = GeneralData.Current.ClanWar.SupplyRepairPrice;
        if ((Info?.CurrentSupply ?? 0) < price)
        {
            yield return ClanQuestion.Tell("ClanWarWindow_Repair_NotEnough");
            yield break;
        }

        var question = new ClanQuestion(
            "ClanWarWindow_Repair_Conf", UnitDataBase.Get(id)?.Name, Figures.Text($"{price}[Symbol_ClanWarSupply_Offset]"));
        yield return question.Ask();
        if (!question.IsAccepted)
            yield break;

        // The server knows of no ship, and its note may come only after a new start.
        ShipInRepair = id;
        DataSync.LocalSaveAll();
        var request = new ClanWarSpendSupplyRequest();
        yield return new SpinnerTask(request);
        if (request.IsSuccess)
        {
            EventManager.SendClanWarSupplySpent(id, request.CurrentSupply);
            ClanWarStateObserverTask.ForceUpdate();
        }
        else
        {
            // A mate may have spent the last of it.
            ClanWarStateObserverTask.HearOfChange();
        }

        onRefresh?.Invoke();
    }
}
