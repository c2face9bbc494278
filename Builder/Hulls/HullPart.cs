namespace Builder;

public enum HullSide { Both, Right, Left }

/// <summary>
/// One tag of a hull recipe. A part builds itself round the origin; placing, repeating and mirroring are the same for all.
/// </summary>
public abstract class HullPart(TemplateNode node)
{
    private static readonly Matrix s_mirror = Matrix.Scale(new Vector3(-1, 1, 1));

    private readonly Vector3 m_at = node.Take("at", Vector3.zero);
    private readonly Vector3 m_step = node.Take("step", Vector3.zero);
    private readonly Quaternion m_turn = node.Take("turn", Quaternion.identity);
    private readonly int m_count = node.Take("count", 1);
    private readonly int m_around = node.Take("around", 1);
    private readonly HullSide m_side = node.Take("side", HullSide.Both);

    /// <summary>Whether it only looks good: shots pass through it, and none start from it.</summary>
    public bool IsTrim { get; } = node.Take("trim", false);

    /// <summary>Whether it stands on the mirror plane, and so appears once.</summary>
    protected bool IsCentral => MathF.Abs(m_at.x) < HullMesh.ON_PLANE && m_step.x == 0 && m_around == 1;

    /// <summary>Whether <see cref="Build"/> makes the right side only, or something beside the plane that needs its image.</summary>
    protected virtual bool NeedsImage => !IsCentral;

    /// <summary>Whether <see cref="Build"/> makes one half of itself; the halves are joined before it is turned.</summary>
    protected virtual bool BuildsHalf => false;

    /// <param name="wanted">The side of the ship that is built. What stands whole on the plane goes with the right one.</param>
    public void AddTo(Yard ship, HullSide wanted)
    {
        Yard piece = ship with { Mesh = new HullMesh { Grain = ship.Mesh.Grain, IsWorked = ship.Plates.Worked } };
        Build(piece);
        if (IsTrim)
        {
            piece.Mesh.MakeTrim(0);
            piece.Mesh.Anchors.Clear(); // no shot starts from it
        }
        HullMesh whole = BuildsHalf ? Sides(piece.Mesh, wanted) : piece.Mesh;

        var copies = new HullMesh();
        for (int i = 0; i < m_count * m_around; i++)
        {
            var place = Matrix.TRS((m_at + m_step * (i % m_count)) * ship.Scale, m_turn, Vector3.one);
            copies.Add(whole, Matrix.Rotate(Quaternion.Euler(0, 0, 360f * (i / m_count) / m_around)) * place);
        }

        if (NeedsImage && m_around == 1)
        {
            if (m_side == HullSide.Both || wanted == HullSide.Both || m_side == wanted)
                ship.Mesh.Add(Sides(copies, m_side == HullSide.Both ? wanted : m_side), Matrix.identity);
        }
        else if (BuildsHalf || wanted != HullSide.Left)
        {
            ship.Mesh.Add(copies, Matrix.identity);
        }
    }

    protected abstract void Build(Yard yard);

    /// <summary>Groups of numbers divided by commas, at least two; missing numbers at the end of a group are 0.</summary>
    public static float[][] Rows(TemplateNode node, string attribute, int least, params string[] meanings)
    {
        float[][] rows = node.Take<float[][]>(attribute, []);
        if (rows.Length >= 2 && rows.All(row => row.Length >= least && row.Length <= meanings.Length))
            return [.. rows.Select(row => row.Concat(new float[meanings.Length - row.Length]).ToArray())];

        node.Error($"{attribute} needs two or more groups \"{string.Join(' ', meanings)}\", divided by commas", attribute);
        return [];
    }

    /// <summary>The rows with more of them in between, in straight lines.</summary>
    protected static List<float[]> Divide(float[][] rows, Func<float[], float[], int> cuts)
    {
        List<float[]> all = [rows[0]];
        foreach ((float[] from, float[] to) in rows.Zip(rows.Skip(1)))
        {
            int count = Math.Max(1, cuts(from, to));
            all.AddRange(Enumerable.Range(1, count).Select(cut => from.Zip(to, (a, b) => Mathf.Lerp(a, b, cut / (float)count)).ToArray()));
        }
        return all;
    }

    private static HullMesh Sides(HullMesh right, HullSide wanted)
    {
        var result = new HullMesh();
        if (wanted != HullSide.Left)
            result.Add(right, Matrix.identity);
        if (wanted != HullSide.Right)
            result.Add(right, s_mirror);
        return result;
    }
}
