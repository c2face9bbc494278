namespace Game.Battle;

/// <summary>The cursor with which the player aims a team's abilities.</summary>
public interface IBattleCursor : IDisposable
{
    event Action? OnCursorShow;
    event Action? OnCursorHide;

    /// <summary>A ship owns the cursor right now.</summary>
    bool IsAiming { get; }

    /// <summary>The world position of a visible cursor over a valid target.</summary>
    Vector3? AimedPosition { get; }

    /// <summary>The ship on which a shown cursor is locked.</summary>
    Unit? AimedUnit { get; }

    void Hide();
}
