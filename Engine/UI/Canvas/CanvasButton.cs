namespace Engine;

/// <summary>A plain button. A press that slides over from another one counts for this.</summary>
public class CanvasButton : CanvasControl
{
    public event Action? clicked;

    private void OnClick()
    {
        if (answers)
            clicked?.Invoke();
    }

    private void OnDrop(SceneObject dragged)
    {
        if (dragged.Get<CanvasButton>() && UiEvents.touch.click != ClickMode.None)
            OnClick();
    }
}
