namespace Game.Modes;

public abstract partial class CrusadeBase
{
    /// <summary>Calls back at once unless a search is running. After a search that fails it does not call back at all.</summary>
    public void GetDefenders(Action onComplete)
    {
        Request();
        if (m_request is not { HasFinished: false } search)
        {
            onComplete();
            return;
        }

        new SpinnerTask(search)
        {
            OnCompletedCallback = _ =>
            {
                if (HasEnemy)
                    onComplete();
            },
        }.Run();
    }
}
