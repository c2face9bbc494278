namespace Game.Data;

/// <summary>The destroyer's waves as the server could configure them. The game reads its waves from the design tables.</summary>
public sealed class DestroyerModeData;

/// <summary>What a wave of the destroyer mode pays.</summary>
public sealed class DestroyerModeWaveConfig
{
    [Member(1)] public int Id { get; set; }
    [Member(2), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];
}
