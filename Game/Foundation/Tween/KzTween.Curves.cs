namespace Game.Foundation;

public sealed partial class KzTween
{
    /// <summary>Makes a curve run from (0, 0) to (1, 1), in place; one with fewer than two keys gives the linear curve.</summary>
    public static Curve ValidateEaseTypeCurve(Curve? curve) => RepairEnds(curve, EaseType.Linear);

    /// <summary>Makes a curve run from (0, 0) to (1, 0), in place; one with fewer than two keys gives the flat curve.</summary>
    public static Curve ValidatePathCurve(Curve? curve) => RepairEnds(curve, PathType.CreateLinear());

    private static Curve RepairEnds(Curve? curve, Curve model)
    {
        if (curve is not { length: >= 2 })
            return model;

        Repair(ref curve.keys[0], model.keys[0]);
        Repair(ref curve.keys[^1], model.keys[^1]);
        return curve;

        static void Repair(ref CurveKey key, CurveKey wanted)
        {
            if (key.time != wanted.time || key.value != wanted.value)
                key = wanted;
        }
    }

    public static class EaseType
    {
        /// <summary>A new curve each time, for the caller to keep and change.</summary>
        public static Curve Linear => Curve.Linear(0, 0, 1, 1);
    }

    public static class PathType
    {
        /// <summary>The straight path. Shared: don't change it.</summary>
        public static Curve Linear { get; } = CreateLinear();

        public static Curve CreateLinear() => Curve.Linear(0, 0, 1, 0);
    }
}
