namespace Game.Scene;

/// <summary>The other side of a contact, as it was when the contact began.</summary>
/// <param name="components">What its listener had registered; null without a listener.</param>
public readonly record struct TriggerEventData(Collider collider, ColliderType type, IReadOnlyList<Component>? components)
{
    public T? GetFirst<T>() where T : class
    {
        for (int i = 0; i < components?.Count; i++)
        {
            if (components[i] is T match)
                return match;
        }

        return null;
    }

    public void ForEachComponent(Action<Component>? action) => ForEachComponent<Component>(action);

    public void ForEachComponent<T>(Action<T>? action)
    {
        for (int i = 0; i < components?.Count; i++)
        {
            if (components[i] is T match)
                action?.Invoke(match);
        }
    }
}
