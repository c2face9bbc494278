namespace Game.Data;

// Where the button of a quest leads. These few calls into windows stand apart, so that conditions count without any.
public abstract partial class BaseCondition
{
    /// <summary>Leads the player where the quest names, and else where its condition can be met.</summary>
    public void BeginTransition()
    {
        if (ProcessButtonDestinationValue == ProcessButtonDestinationEnum.None)
            StartTransition();
        else
            ProcessButtonActions.HandleCondition(this, [CommonParam1, CommonParam2]);
    }

    /// <summary>The kind's own way. Some have none.</summary>
    public virtual void StartTransition()
    {
    }

    protected static void Push<T>(Action<T>? onShow = null) where T : Window => WindowStack.Create().Push(onShow);

    protected static void OpenSetOffersOr(Action otherwise)
    {
        if (IAPStoreState.Instance?.GetAvailableOfferCount(IAPStoreOfferType.Set) > 0)
            ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenSetOffersTask());
        else
            otherwise();
    }
}
