namespace Game.Core;

/// <summary>A fleet of the ships themselves, as battles and other players' records hold it.</summary>
public sealed class HeroInstanceDeck : HeroDeckBase, ICallbacks
{
    [Member(11), Key("h")] private HeroInstance?[] m_heroes = new HeroInstance?[DeckSize];

    public override int Size => m_heroes.Length;

    /// <summary>The ships in the order of their places, without the gaps.</summary>
    public List<HeroInstance> HeroesAsList => [.. FilledPlaces.Select(place => m_heroes[place]!)];

    public HeroInstance? this[int index]
    {
        get => m_heroes[index];
        set => m_heroes[index] = value;
    }

    public override bool IsEmpty(int index) => m_heroes[index]?.HeroData == null;

    public override bool Contains(int heroId) => m_heroes.Any(hero => hero?.Id == heroId);

    public override void RemoveByIndex(int index) => m_heroes[index] = null;

    public List<IUnitInstance> GetHeroes() => [.. HeroesAsList];

    public bool Add(HeroInstance hero)
    {
        if (IsFull || Contains(hero.Id))
            return false;

        m_heroes[FirstEmptyPlace] = hero;
        return true;
    }

    public void RemoveByHeroId(int heroId) => m_heroes = Array.ConvertAll(m_heroes, hero => hero?.Id == heroId ? null : hero);

    /// <summary>Brings a stored deck of any length to four places.</summary>
    public void Init() => Array.Resize(ref m_heroes, DeckSize);

    void ICallbacks.AfterDeserialize() => Init();
}
