namespace Game.Battle;

/// <summary>Which of its forms a position switches to.</summary>
public enum UnitFormAction { None = 0, First = 10, Next = 20, Prev = 30 }
