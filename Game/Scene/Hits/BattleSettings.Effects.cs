// Shell: the effects of conditions, the cursors and the floating texts.
namespace Game.Scene;

public sealed partial class BattleSettings
{
    [Serialize] private FxLink? m_honorLinkPrefab;

    public FxLink? HonorLinkPrefab => m_honorLinkPrefab;
}
