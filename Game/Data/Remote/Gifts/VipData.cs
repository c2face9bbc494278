namespace Game.Data;

/// <summary>A section of the configuration that holds nothing. What a VIP level brings stands with the features that it improves.</summary>
public sealed class VipData;
