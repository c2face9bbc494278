/*
 * Finds entities by id or by position with a linear search, and answers an unknown id or a
 * position outside the list with null.
 */
namespace Game.Data;

/// <summary>A short ordered list of entities, searched from the front.</summary>
public class EntityContainer<EType> where EType : Entity
{
    [Serialize, Member(2)] protected List<EType> m_list = [];
    [Serialize, Member(1)] protected int m_lastId = -1;

    public int LastId => m_lastId;
    public IReadOnlyList<EType> Items => m_list;
    public IReadOnlyList<string> Names => m_list.ConvertAll(entity => entity.Name);

    public EType? Get(int id) => GetByIndex(GetIndexById(id));
    public EType? GetByIndex(int index) => index >= 0 && index < m_list.Count ? m_list[index] : null;

    /// <summary>
    /// The first of several equal ids wins. The invalid id is refused up front, so an entity still
    /// carrying -1 can't be found by it.
    /// </summary>
    public int GetIndexById(int id)
    {
        if (id == Entity.s_invalidId)
            return -1;

        for (int index = 0; index < m_list.Count; index++)
        {
            if (m_list[index].Id == id)
                return index;
        }
        return -1;
    }
}
