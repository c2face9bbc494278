namespace Game.UI;

/// <summary>The busy sign of a <see cref="SpinnerTask"/>.</summary>
[StaysOnBack]
public sealed class SpinnerWindow : Window;
