// Shell: names and pictures, and the kind for other players.
namespace Game.Scene;

/// <summary>Who the opponent of a battle is.</summary>
public class EnemyProfileInfo;

/// <summary>A computer fleet.</summary>
public sealed class PveEnemyProfileInfo : EnemyProfileInfo;
