namespace Game.UI;

/// <summary>Copies of elements that a template brings along switched off.</summary>
internal static class CardTemplates
{
    /// <summary>A copy that is switched on, beside its model.</summary>
    public static T Copy<T>(T model) where T : Component
    {
        T copy = EngineObject.Clone(model, model.transform.parent);
        copy.obj.SetActive(true);
        return copy;
    }

    /// <inheritdoc cref="Copy{T}(T)"/>
    public static SceneObject Copy(SceneObject model) => Copy(model.transform).obj;
}
