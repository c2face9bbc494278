namespace Game.UI;

/// <summary>Base of the windows in which the player chooses something to wear. Going back puts on what is chosen.</summary>
public abstract class PickWidgetWindow : Window
{
    [Serialize] protected UIButton2 m_pickButton = null!, m_buyButton = null!, m_searchButton = null!;
    [Serialize] protected PriceWidget m_price = null!;
    [Serialize] protected UIButton2? m_closeButton;
    [Serialize] protected ScrollView? m_scroll;

    /// <summary>Runs after the choice has been put on. Set by the opener.</summary>
    public Action? AfterPickAction { get; set; }

    protected override void OnInit()
    {
        m_pickButton.OnAction = () =>
        {
            OnPickButton();
            AfterPickAction?.Invoke();
            Hide();
        };
        m_closeButton?.OnAction = Hide;
        m_buyButton.OnAction = OnBuyButton;
        m_searchButton.OnAction = OnSearchButton;
        BindInputEvent(InputEvent.ButtonBack, () => m_pickButton.OnAction());
    }

    protected override void OnShow()
    {
        UpdateContent();
        m_scroll?.ResetPosition();
    }

    protected override void OnAfterHide() => AfterPickAction = null;

    protected abstract void OnPickButton();

    protected abstract void OnBuyButton();

    protected abstract void OnSearchButton();

    protected abstract void UpdateContent();

    protected void SetActiveButtons(bool pick, bool buy, bool search)
    {
        m_pickButton.obj.SetActive(pick);
        m_buyButton.obj.SetActive(buy);
        m_searchButton.obj.SetActive(search);
    }

    /// <summary>A shortcut leads to another page, which these would cover.</summary>
    protected static void HidePickWindows()
    {
        UICore.Instance.HideWindow<ShortcutMenuWindow>();
        UICore.Instance.HideWindow<AvatarsWindow>();
        UICore.Instance.HideWindow<FramesWindow>();
    }
}
