// Shell: members and table.
namespace Game.Core;

/// <summary>The design record of one kind of item.</summary>
public sealed class AvatarData : ItemData
{
    public static new AvatarData? Get(int id) => ItemData.Get(id) as AvatarData;
}
