namespace Game.Modes;

public sealed partial class MineState
{
    /// <summary>Calls back once the mine has an enemy, which the server may have to choose; not at all if it finds none.</summary>
    public void RequestEnemyIfNoneWithSpinner(Action onComplete)
    {
        RequestEnemyIfNone();
        if (!IsEnemyRequestActive)
        {
            onComplete();
            return;
        }

        new SpinnerTask(m_enemyRequest)
        {
            OnCompletedCallback = _ =>
            {
                if (Enemy != null)
                    onComplete();
            },
        }.Run();
    }
}
