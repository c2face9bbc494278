namespace Game.Data;

/// <summary>The points of a ship where an effect may start.</summary>
[Flags]
public enum AbilityEffectPos
{
    Charge = 2,
    Center = 4,
    Gun1 = 16,
    Gun2 = 32,
    Gun3 = 64,
    Gun4 = 128,
    Rocket1 = 16384,
    Rocket2 = 32768,
    Rocket3 = 65536,
    Rocket4 = 131072,
    Rocket5 = 262144,
    Target = 1048576,
}
