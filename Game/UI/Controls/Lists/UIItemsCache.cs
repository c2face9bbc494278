namespace Game.UI;

/// <summary>Copies of a template for a short list: <see cref="ClearItems"/>, then one <see cref="GetOrAddItem"/> for each record.</summary>
public sealed class UIItemsCache<T> where T : Component
{
    public List<T> ItemsList { get; } = [];

    /// <param name="onInstantiateItem">Only for a new copy; the caller fills every item anew.</param>
    public T GetOrAddItem(T template, Action<T>? onInstantiateItem = null)
    {
        if (ItemsList.Find(static known => !known.obj.activeSelf) is not { } item)
        {
            ItemsList.Add(item = EngineObject.Clone(template, template.transform.parent));
            onInstantiateItem?.Invoke(item);
        }

        item.obj.SetActive(true);
        return item;
    }

    public void ClearItems() => ItemsList.ForEach(static item => item.obj.SetActive(false));
}
