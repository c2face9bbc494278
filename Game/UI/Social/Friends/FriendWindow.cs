/*
 * Shows the player's friends, with a hint when there are none and extra parts during the Valentine
 * event. OnShow hides the optional parts, subscribes to FriendListObserverTask and starts it; each
 * finished request then leads to UpdateContent, which reads the shared data and passes on to the
 * FriendList. Removing a friend comes back to the same UpdateContent. With sample friends set, the
 * data is put in place directly and neither the subscription nor the start takes place.
 */
namespace Game.UI;

/// <summary>The player's friends: who is online, and a gift for each of them every day.</summary>
public sealed class FriendWindow : Window, IShowBackground
{
    [Serialize] private FriendList m_friendList = null!;
    [Serialize] private SceneObject m_friendsHint = null!, m_valentineSubscriptionGroup = null!;
    [Serialize] private UILabel m_valentineTitle = null!;
    [Serialize] private UIButton2 m_valentineSubscriptionButton = null!;

    /// <summary>
    /// Set by the samples before the window is shown. Null means that the list comes from the
    /// server.
    /// </summary>
    private ClientFriendList? m_sampleFriends;

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    /// <summary>The Valentine subscription that is on sale now.</summary>
    private static IAPStoreOfferSlotState? ValentineOffer => IAPStoreState.Instance.OfferSlots.Find(offer =>
        offer is { IsAvailable: true, SlotData: { SlotType: IAPStoreSlotType.Subscription, SubscriptionIsValentine: true } });

    public void UpdateContent()
    {
        // Until there is data the window stays as OnShow left it, with the hint hidden, so nobody
        // is told that he has no friends while the answer is on its way.
        if (FriendListObserverTask.Data is not { } data)
            return;

        bool isValentinesDay = GameplayEvents.HasEventsWithActivity(EventActivity.ValentinesDayLegacy);
        m_friendsHint.SetActive(data.Friends.Count == 0);
        m_friendList.UpdateContent();
        m_valentineTitle.obj.SetActive(isValentinesDay);
        m_valentineTitle.SetTextById("FriendWindow_Valentine", data.GetMaxGiftsCount());
        // Needs both the event and an available offer, so the button doesn't lead to a
        // subscription that isn't on sale.
        m_valentineSubscriptionGroup.SetActive(isValentinesDay && ValentineOffer is not null);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        m_valentineSubscriptionButton.OnAction = () =>
            ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenTask { Action = window => window.IsTriggeredForValentine = true });
    }

    protected override void OnShow()
    {
        // Hidden first, because UpdateContent returns early without data and would leave what an
        // earlier showing had switched on.
        m_friendsHint.SetActive(false);
        m_valentineTitle.obj.SetActive(false);
        m_valentineSubscriptionGroup.SetActive(false);
        if (m_sampleFriends is { } sample)
        {
            // Replaces the shared data itself, which the rows and the gift test read as well.
            FriendListObserverTask.Data = sample;
            return;
        }

        // The second action undoes the first, handler by handler. An event added to one has to be
        // added to the other, or the window would go on being called.
        Listen(
            () =>
            {
                FriendListObserverTask.OnRequestStart += OnFriendListRequestStart;
                FriendListObserverTask.OnRequestFinished += OnRequestFinished;
            },
            () =>
            {
                FriendListObserverTask.OnRequestStart -= OnFriendListRequestStart;
                FriendListObserverTask.OnRequestFinished -= OnRequestFinished;
            });
        // Comes after the subscription, so that a request started here is noticed.
        FriendListObserverTask.Start();
    }

    /// <summary>
    /// Draws data that is already there without waiting for a request to finish.
    /// </summary>
    protected override void OnFill() => UpdateContent();

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("friends_back");
        Close();
    }

    [Sample]
    private static void Typical(FriendWindow window) => window.m_sampleFriends = new ClientFriendList
    {
        Friends = SamplePeople.GetFriends(12), GiftsSent = [2, 5], GiftResetTs = int.MaxValue,
    };

    [Sample]
    private static void Alone(FriendWindow window) => window.m_sampleFriends = new ClientFriendList { GiftResetTs = int.MaxValue };

    /// <summary>What others have done covers nothing: the player may be about to press a row.</summary>
    private void OnFriendListRequestStart(GetFriendListRequest request)
    {
        if (FriendListObserverTask.IsAwaited)
            new SpinnerTask(request).Run();
    }

    private void OnRequestFinished(GetFriendListRequest request) => UpdateContent();
}
