/*
 * Adds default level and rank, a hangar scale and four separate attack values to the common unit
 * data. GetParamBase chooses the attack by ability slot and leaves the other parameters to the
 * base class.
 */
namespace Game.Data;

/// <summary>The player's capital ship. Each of its four ability slots has an attack of its own.</summary>
public sealed class DestroyerData : UnitDataBase, IStorageData
{
    [Member(1)] private int m_defaultLevel = 80;
    [Member(2)] private int m_defaultRank = 5;
    [Member(3)] private int m_activeAttack1Base = 10;
    [Member(4)] private int m_activeAttack2Base = 10;
    [Member(5)] private int m_activeAttack3Base = 10;
    [Member(6)] private int m_activeAttack4Base = 10;
    [Member(7)] private float m_hangarScale = 0.5f;

    public override string Name => TextStorage.Destroyers.Item(Id).Name;
    public override string Desc => TextStorage.Destroyers.Item(Id).Desc;
    public int DefaultLevel => m_defaultLevel;
    public int DefaultRank => m_defaultRank;
    public int ActiveAttack1Base => m_activeAttack1Base;
    public int ActiveAttack2Base => m_activeAttack2Base;
    public int ActiveAttack3Base => m_activeAttack3Base;
    public int ActiveAttack4Base => m_activeAttack4Base;
    public float HangarScale => m_hangarScale;

    /// <summary>
    /// Hides the static method of the base class instead of overriding it: DestroyerData.Get
    /// searches the destroyers, while UnitDataBase.Get still runs the base version.
    /// </summary>
    public static new DestroyerData? Get(int id) => DestroyerStorage.Instance.Get(id);

    public static new bool Exist(int id) => DestroyerStorage.Instance.Contains(id);

    /// <summary>
    /// Slots count from 0 here but from 1 in the field names, so index 2 gives m_activeAttack3Base.
    /// An attack for any other index is 0 and does not fall back to the base class.
    /// </summary>
    public override int GetParamBase(UnitParam param, int abilityIndex) => (param, abilityIndex) switch
    {
        (UnitParam.ActiveAttack, 0) => m_activeAttack1Base,
        (UnitParam.ActiveAttack, 1) => m_activeAttack2Base,
        (UnitParam.ActiveAttack, 2) => m_activeAttack3Base,
        (UnitParam.ActiveAttack, 3) => m_activeAttack4Base,
        (UnitParam.ActiveAttack, _) => 0,
        _ => base.GetParamBase(param, abilityIndex),
    };
}
