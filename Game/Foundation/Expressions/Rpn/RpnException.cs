namespace Game.Foundation;

/// <summary>An expression that can't be parsed or evaluated.</summary>
public sealed class RpnException(string message) : Exception(message);
