using System.Numerics;

namespace Engine;

/// <summary>
/// A 4 × 4 transform that multiplies column vectors: <c>a * b</c> applies b first. In memory it lies column by column, as shaders want it.
/// </summary>
public record struct Matrix
{
    // System.Numerics multiplies row vectors, so its rows are our columns.
    public Matrix4x4 numeric;

    public Matrix(Matrix4x4 numeric) => this.numeric = numeric;

    public static Matrix identity => new(Matrix4x4.Identity);

    /// <summary>All zero where there is no inverse.</summary>
    public readonly Matrix inverse => Matrix4x4.Invert(numeric, out Matrix4x4 result) ? new Matrix(result) : default;

    /// <summary>Negative for a mirror image.</summary>
    public readonly float determinant => numeric.GetDeterminant();

    public readonly Vector3 position => new(numeric.M41, numeric.M42, numeric.M43);

    public float this[int row, int column]
    {
        readonly get => numeric[column, row];
        set => numeric[column, row] = value;
    }

    public static Matrix operator *(in Matrix a, in Matrix b) => new(b.numeric * a.numeric);

    public static Vector4 operator *(in Matrix matrix, Vector4 vector)
    {
        var result = System.Numerics.Vector4.Transform(new System.Numerics.Vector4(vector.x, vector.y, vector.z, vector.w), matrix.numeric);
        return new Vector4(result.X, result.Y, result.Z, result.W);
    }

    /// <summary>Scales, then turns, then moves.</summary>
    public static Matrix TRS(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var result = Matrix4x4.CreateFromQuaternion(rotation.numeric);
        result.X *= scale.x;
        result.Y *= scale.y;
        result.Z *= scale.z;
        result.W = new System.Numerics.Vector4(position.x, position.y, position.z, 1);
        return new Matrix(result);
    }

    public static Matrix Translate(Vector3 offset) => TRS(offset, Quaternion.identity, Vector3.one);
    public static Matrix Rotate(Quaternion rotation) => TRS(Vector3.zero, rotation, Vector3.one);
    public static Matrix Scale(Vector3 scale) => TRS(Vector3.zero, Quaternion.identity, scale);

    public readonly Vector3 MultiplyPoint(Vector3 point) => (Vector3)(this * new Vector4(point.x, point.y, point.z, 1));
    public readonly Vector3 MultiplyVector(Vector3 vector) => (Vector3)(this * new Vector4(vector.x, vector.y, vector.z, 0));

    /// <summary>A point through a projection: with the division by w.</summary>
    public readonly Vector3 ProjectPoint(Vector3 point)
    {
        Vector4 result = this * new Vector4(point.x, point.y, point.z, 1);
        return (Vector3)result / result.w;
    }

    public override readonly string ToString() => numeric.ToString();
}
