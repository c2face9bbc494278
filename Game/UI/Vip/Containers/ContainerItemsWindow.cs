namespace Game.UI;

/// <summary>A few things that pop in one after the other. The opener says what closes it.</summary>
public sealed class ContainerItemsWindow : Window
{
    private const float SMALLEST = 0.01f, FULL = 0.8f, SECONDS = 0.15f, FIRST_DELAY = 0.2f, DELAY = 0.075f;

    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private List<ItemWidget> m_items = [];

    public List<ItemPack> Items { get; set; } = [];
    public Action? OnClose { get; set; }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () => OnClose?.Invoke();
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        UIHelper.SetItems(m_items, Items);
        foreach ((int index, ItemWidget card) in m_items.TakeWhile(card => card.obj.activeSelf).Index())
        {
            card.transform.localScale = new Vector3(SMALLEST, SMALLEST, SMALLEST);
            var tween = TweenScale.Begin(card.obj, SECONDS, new Vector3(FULL, FULL, FULL));
            tween.delay = FIRST_DELAY + DELAY * index;
            tween.curve = Curve.Named("out");
        }
    }

    // Only the cards, which say the same in every language but for their counts.
    protected override void OnFill() => m_items.ForEach(card => card.UpdateContent());

    protected override void OnAfterHide()
    {
        Items = [];
        OnClose = null;
    }

    [Sample]
    private static void Typical(ContainerItemsWindow window)
    {
        window.Items = [new(44295), new(14295, 5), new(34741, 3), new(11490, 900), new(16283, 4)];
        window.OnClose = window.Close;
    }
}
