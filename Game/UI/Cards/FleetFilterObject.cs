namespace Game.UI;

/// <summary>One element of a <see cref="FleetFilter"/>, pressed through the first button below it.</summary>
public class FleetFilterObject : Form
{
    public void SetOnClickAction(Action onButtonClick) => InChildren<UIButton2>(inactive: true)?.OnAction = onButtonClick;
}
