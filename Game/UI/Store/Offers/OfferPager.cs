namespace Game.UI;

/// <summary>The two arrows of a pager of offers, each with a badge that counts the unseen ones on its side.</summary>
[Serialize]
public sealed class OfferPager
{
    public UIButton2 m_leftButton = null!, m_rightButton = null!;
    public NotificationWidget m_leftNotif = null!, m_rightNotif = null!;

    public int Index { get; private set; }
    public List<IAPStoreOfferSlotState> States { get; private set; } = [];
    public IAPStoreOfferSlotState? Current => States.ElementAtOrDefault(Index);

    /// <param name="turn">Shows the present offer.</param>
    public void Bind(Action turn)
    {
        m_leftButton.OnAction = () => Turn("offers_previous", -1);
        m_rightButton.OnAction = () => Turn("offers_next", +1);
        m_leftButton.GetEventListener().IsTappedOn = true;
        m_rightButton.GetEventListener().IsTappedOn = true;

        void Turn(string action, int step)
        {
            OfferSale.Report(action, Current?.SlotData);
            SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
            Index += step;
            turn();
        }
    }

    /// <summary>Takes the offers of a type that are on sale. An offer that is shown stays shown.</summary>
    public void Load(IAPStoreOfferType type)
    {
        IAPStoreOfferSlotState? shown = Current;
        States = GetOffers(type);
        int place = States.FindIndex(state => ReferenceEquals(state, shown));
        Index = place >= 0 ? place : Math.Clamp(Index, 0, Math.Max(States.Count - 1, 0));
    }

    /// <summary>Begins with the offer that is asked for, else with the first unseen one, else with the first.</summary>
    public void Open(Predicate<IAPStoreOfferSlotState>? isWanted)
    {
        int wanted = isWanted is null ? -1 : States.FindIndex(isWanted);
        Index = wanted >= 0 ? wanted : Math.Max(States.FindIndex(state => state.IsNew), 0);
    }

    public void ShowArrows()
    {
        m_leftButton.obj.SetActive(Index > 0);
        m_rightButton.obj.SetActive(Index < States.Count - 1);
        Show(m_leftNotif, m_leftButton, States.Take(Index));
        Show(m_rightNotif, m_rightButton, States.Skip(Index + 1));

        static void Show(NotificationWidget badge, UIButton2 arrow, IEnumerable<IAPStoreOfferSlotState> side)
        {
            int unseen = side.Count(state => state.IsNew);
            badge.SetValue(unseen);
            if (unseen > 0)
                arrow.PlayAnimation(Form.Event.Custom1);
            else
                arrow.SampleAnimation(Form.Event.Custom1, Form.SampleMethod.FirstFrame);
        }
    }

    internal static List<IAPStoreOfferSlotState> GetOffers(IAPStoreOfferType type) =>
        [.. IAPStoreState.Instance.OfferSlots.Where(state => state.IsAvailable && state.SlotData!.OfferType == type)
            .OrderBy(state => state.SlotData!.Priority)];
}
