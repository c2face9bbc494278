/*
 * Lets code hear an object's interface messages without a component of its own: UiEvents sends
 * each by name, and the method of that name here calls the matching delegate, if one is set.
 */
namespace Engine;

/// <summary>Turns the interface's messages to its object into delegates. Each gets the object first.</summary>
public class UiListener : Component
{
    /// <summary>
    /// Assigning replaces the handlers already there; += adds one to them.
    /// </summary>
    public Action<SceneObject>? onClick { get; set; }
    public Action<SceneObject>? onDoubleClick { get; set; }
    public Action<SceneObject>? onSubmit { get; set; }
    public Action<SceneObject, bool>? onHover { get; set; }
    public Action<SceneObject, bool>? onPress { get; set; }
    public Action<SceneObject, bool>? onSelect { get; set; }
    public Action<SceneObject, Vector2>? onDrag { get; set; }
    public Action<SceneObject, SceneObject>? onDrop { get; set; }
    public Action<SceneObject, float>? onScroll { get; set; }
    public Action<SceneObject, string>? onInput { get; set; }
    public Action<SceneObject, Key>? onKey { get; set; }

    /// <summary>
    /// The name must equal the string that UiEvents sends, or the message no longer arrives. An
    /// override that leaves out the base call silences the delegate.
    /// </summary>
    public virtual void OnClick() => onClick?.Invoke(obj);

    public virtual void OnDoubleClick() => onDoubleClick?.Invoke(obj);

    public virtual void OnSubmit() => onSubmit?.Invoke(obj);

    public virtual void OnHover(bool over) => onHover?.Invoke(obj, over);

    public virtual void OnPress(bool pressed) => onPress?.Invoke(obj, pressed);

    public virtual void OnSelect(bool selected) => onSelect?.Invoke(obj, selected);

    public virtual void OnDrag(Vector2 delta) => onDrag?.Invoke(obj, delta);

    /// <summary>
    /// Sent to what lies under the pointer at release; the argument is what was pressed.
    /// </summary>
    public virtual void OnDrop(SceneObject dragged) => onDrop?.Invoke(obj, dragged);

    public virtual void OnScroll(float notches) => onScroll?.Invoke(obj, notches);

    public virtual void OnInput(string text) => onInput?.Invoke(obj, text);

    public virtual void OnKey(Key key) => onKey?.Invoke(obj, key);
}
