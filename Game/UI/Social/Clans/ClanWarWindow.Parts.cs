namespace Game.UI;

/// <summary>Whom the clan fights, and how far the player has come in the row of opponents.</summary>
public sealed class ClanWarEnemyClan : Form
{
    [Serialize] public UILabel Name = null!, Status = null!;
    [Serialize] public List<ClanWarStreakWidget> Streaks = [];
}

/// <summary>How both clans stand.</summary>
public sealed class ClanWarScores : Form
{
    [Serialize] public UILabel AllyName = null!, AllyScores = null!, EnemyScores = null!;

    /// <summary>The ally's part lies over the enemy's, which is always full.</summary>
    [Serialize] public UISlicedProgressBar AllyProgress = null!, EnemyProgress = null!;
}

/// <summary>The opponent on view, with his ships.</summary>
public sealed class ClanWarSelectedEnemy : Form
{
    [Serialize] public UILabel Name = null!, Level = null!, Power = null!;
    [Serialize] public Sprite Avatar = null!, AvatarFrame = null!;
    [Serialize] public List<ShipWidgetPlayer> Ships = [];

    /// <summary>He is beaten already.</summary>
    [Serialize] public SceneObject Beaten = null!;
}

/// <summary>Each stands for one phase of the war, and says what to do in it.</summary>
public sealed class ClanWarPhaseLabels : Form
{
    [Serialize] public UILabel PlayerSkip = null!, ClanSkip = null!, ClanSkipTimer = null!, Phase1 = null!, PostPhase1 = null!;
    [Serialize] public UILabel Phase2 = null!, SeasonChanging = null!, NotStarted = null!, WaitingForUpdate = null!;

    /// <summary>The time that some of them announce, set large below them.</summary>
    [Serialize] public UILabel Countdown = null!;
}
