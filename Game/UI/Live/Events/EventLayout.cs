/*
 * Holds one page of the events window together: which kind it is, how the status panel should show
 * its currencies, and the elements on it. KindOf maps an event to a kind of page. Construct then
 * collects the elements and fills them, and the show and hide calls pass through the same list.
 * Every such pass goes through ForEach, which logs an element's exception and carries on with the
 * next.
 */
namespace Game.UI;

/// <summary>The pages that an event can have.</summary>
public enum EventLayoutKind
{
    Base, Halloween, Inferno, Container, Christmas2021, ImmortalBoss, DailyPresents, Spring, AncientEye, Roulette,
        SpaceAdventure, ValentineDay,
}

/// <summary>A prepared page of the events window, with the elements that one kind of event needs.</summary>
public class EventLayout : Component
{
    /// <summary>Gold and silver have this look wherever they are counted.</summary>
    private const int AMOUNT_PRESET = 1539409872;

    /// <summary>
    /// KindOf takes the first entry whose activity the event has, so the order matters: an event
    /// with both Inferno and GenericRoulette1 gets the Inferno page. The Halloween and AncientEye
    /// activities lead to Roulette, not to the kinds that share their names. An event that matches
    /// no entry gets Base, and an entry for Any would be ignored.
    /// </summary>
    private static readonly Dictionary<EventActivity, EventLayoutKind> s_kinds = new()
    {
        [EventActivity.Halloween] = EventLayoutKind.Roulette,
        [EventActivity.Inferno] = EventLayoutKind.Inferno,
        [EventActivity.Container3] = EventLayoutKind.Container,
        [EventActivity.Xmas2021] = EventLayoutKind.Christmas2021,
        [EventActivity.GenericImmortalBoss] = EventLayoutKind.ImmortalBoss,
        [EventActivity.DailyNewbiesRewards] = EventLayoutKind.DailyPresents,
        [EventActivity.SpringEvent032022] = EventLayoutKind.Spring,
        [EventActivity.AncientEye] = EventLayoutKind.Roulette,
        [EventActivity.GenericRoulette1] = EventLayoutKind.Roulette,
        [EventActivity.GenericRoulette2] = EventLayoutKind.Roulette,
        [EventActivity.GenericRoulette3] = EventLayoutKind.Roulette,
        [EventActivity.GenericRoulette4] = EventLayoutKind.Roulette,
        [EventActivity.SpaceAdventure] = EventLayoutKind.SpaceAdventure,
        [EventActivity.GenericValentineDay] = EventLayoutKind.ValentineDay,
    };

    /// <summary>
    /// Set on the page itself. The window's currency code goes by this value and does not ask
    /// KindOf again.
    /// </summary>
    [Serialize] private EventLayoutKind m_kind;
    [Serialize] private CurrencyType m_customCurrencyType, m_customSecondCurrencyType;

    private GameplayEvent? m_gameplayEvent;

    public EventLayoutKind Kind => m_kind;
    [Serialize] public bool IsMainBackgroundHidden { get; set; }

    /// <summary>Blurs and dims the event's picture, for pages that are full of cards.</summary>
    [Serialize] public bool IsBackgroundCalm { get; set; }
    [Serialize] public bool IsCustomCurrencyVisible { get; set; }
    [Serialize] public bool IsCustomCurrencyPurchasable { get; set; }
    [Serialize] public bool IsCustomSecondCurrencyVisible { get; set; }
    [Serialize] public bool IsCustomSecondCurrencyPurchasable { get; set; }
    /// <summary>
    /// Not serialized, unlike the flags above, so a page starts with the common look until code
    /// sets another.
    /// </summary>
    public int CustomCurrencyPresetId { get; set; } = AMOUNT_PRESET;
    public int CustomSecondCurrencyPresetId { get; set; } = AMOUNT_PRESET;
    public CurrencyType CustomCurrencyType => m_customCurrencyType;
    public CurrencyType CustomSecondCurrencyType => m_customSecondCurrencyType;

    private List<EventWindowElement> Elements { get; set; } = [];

    /// <summary>The first activity of the table decides, whatever order the event lists them in.</summary>
    public static EventLayoutKind KindOf(GameplayEvent e) =>
        s_kinds.FirstOrDefault(entry => e.HasActivityType(entry.Key)) is { Key: not EventActivity.Any } found ? found.Value
            : EventLayoutKind.Base;

    public void Construct(GameplayEvent e)
    {
        // Stored first, because ForEach names this event when an element fails.
        m_gameplayEvent = e;
        RefreshElementsList();
        ForEach(element =>
        {
            // Filling comes first, so ObjectHasActive can depend on the event. If it throws, the
            // next line is skipped and the element keeps its former active state.
            element.Construct(e);
            element.SetElementActive(element.ObjectHasActive);
        });
    }

    /// <summary>
    /// Reaches the elements of the last refresh; before the first one the list is empty and nothing
    /// happens.
    /// </summary>
    public void OnWindowHide() => ForEach(element => element.OnWindowHide());

    public void OnAfterWindowShow() => ForEach(element => element.OnAfterWindowShow());

    /// <summary>
    /// Inactive elements must be included: EventTimeLeft, for one, hides its own object for an
    /// endless event and has to be found again for the next.
    /// </summary>
    public void RefreshElementsList() => Elements = All<EventWindowElement>(inactive: true);

    /// <summary>
    /// Null when the page has no such element, or when the list has not been refreshed yet.
    /// </summary>
    public T? GetWindowElement<T>() where T : EventWindowElement => Elements.OfType<T>().FirstOrDefault();

    public List<T> GetWindowElements<T>() where T : EventWindowElement => [.. Elements.OfType<T>()];

    /// <summary>One broken part must leave the rest of the page, and the other events, in use.</summary>
    private void ForEach(Action<EventWindowElement> step)
    {
        foreach (EventWindowElement element in Elements)
        {
            try
            {
                step(element);
            }
            catch (Exception error)
            {
                KzLog.Error($"Event {m_gameplayEvent?.ServerId}: {element.GetType().Name} failed: {error}");
            }
        }
    }
}
