namespace Engine;

public enum Sizing { Content, Units, Percent, Fill }

/// <summary>Where things stand along or across a row or column. The names of the edges are other words for the two ends.</summary>
public enum Align { Start = 0, Left = 0, Top = 0, Center = 1, End = 2, Right = 2, Bottom = 2, Spread = 3 }

/// <summary>What a widget asks of layout along one axis. Across, it starts at the left; down, at the top.</summary>
public record struct Extent
{
    public Sizing sizing;

    /// <summary>Units, per cent of the parent's inside, or the share of what is left.</summary>
    public float size;

    /// <summary>Distances from the parent's edges; both together stretch.</summary>
    public float? start, end;

    /// <summary>Distance from the parent's centre, rightwards or upwards.</summary>
    public float? centre;

    /// <summary>Limits of the size; a <see cref="max"/> of 0 is none.</summary>
    public float min, max;

    public readonly bool isAnchored => start.HasValue || end.HasValue || centre.HasValue;
    public readonly bool isStretched => sizing == Sizing.Content && start.HasValue && end.HasValue;

    /// <summary>The size comes from what the widget shows or holds.</summary>
    public readonly bool followsContent => sizing == Sizing.Content && !isStretched;
    public readonly float margins => (start ?? 0) + (end ?? 0);

    public static Extent Units(float size) => new() { sizing = Sizing.Units, size = size };

    public static Extent Stretch(float inset = 0) => new() { start = inset, end = inset };

    internal readonly float Limit(float wanted) => MathF.Round(MathF.Max(max > 0 ? MathF.Min(wanted, max) : wanted, min));
}
