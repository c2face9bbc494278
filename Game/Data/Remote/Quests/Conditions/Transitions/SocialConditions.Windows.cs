/*
 * Leads from a social quest to the window or task that serves it, choosing by the observed clan
 * and network data where that matters.
 */
namespace Game.Data;

public sealed partial class AcceptSignInCondition
{
    public override void StartTransition() => Push<DailyRewardsWindow>();
}

public sealed partial class SendGiftsCondition
{
    public override void StartTransition() => StatusPanel.PushPopupWindowTask(new WindowTask<FriendWindow>());
}

public sealed partial class JoinClanCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Clans);
}

public sealed partial class RequestBlueprintCondition
{
    public override void StartTransition()
    {
        // Missing clan data counts as having no clan, so it opens the clan window.
        if (ClanDescriptionObserverTask.Data is { } clan && clan.ClanId != SharedConsts.INVALID_CLAN_ID)
            Push<ClanExchangeWindow>();
        else
            Push<ClanWindow>();
    }
}

public sealed partial class AttachNetworkCondition
{
    public override void StartTransition()
    {
        // Null data also starts the connection; only a confirmed attachment skips it.
        if (SocialDataObserverTask.Data?.IsNetworkAttached != true)
            new SpinnerTask(new ConnectSystemNetworkTask()).Run();
    }
}
