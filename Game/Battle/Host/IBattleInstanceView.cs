namespace Game.Battle;

/// <summary>The presentation of a whole battle: it holds the rules while waves fly in and out.</summary>
public interface IBattleInstanceView : IView<BattleInstanceState>
{
    /// <summary>The teams are known; nobody stands on the battlefield yet.</summary>
    void OnLogicInitialized();

    void OnPlayerEnterBattle(Player player);
}
