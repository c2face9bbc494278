// Shell: the JSON text and its upload are still to come.

namespace Game.Services;

/// <summary>One finished analytics event.</summary>
public sealed class Event;
