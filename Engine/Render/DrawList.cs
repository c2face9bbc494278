using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What one camera draws in one frame: by queue; within a queue opaque things near to far, blended ones far to near.</summary>
public sealed class DrawList
{
    private readonly List<Entry> m_entries = [];
    private readonly List<Place> m_order = [];

    // Particles, trails and lines of the whole pass share one buffer, so neighbours with the same material are one draw call.
    private readonly QuadBuffer m_effects = new();
    private Vector3 m_eye, m_forward;

    /// <summary>Quads without a distance: within their queue they are drawn in the order they were added.</summary>
    public void Add(QuadBuffer quads, int firstQuad, int count, Material material, in Matrix world, int queue,
        ShaderValues? values = null) =>
        Add(new Entry(material, world, values) { quads = quads, first = firstQuad, count = count }, queue, 0, 0);

    public void Add(Mesh mesh, int subMesh, Material material, in Matrix world, ShaderValues? values = null) =>
        Add(new Entry(material, world, values) { mesh = mesh, first = subMesh }, material.renderQueue, Distance(world.position), 0);

    internal void Add(Mesh mesh, int subMesh, Material material, in Matrix world, Renderer owner) =>
        Add(new Entry(material, world, null) { mesh = mesh, first = subMesh }, material.renderQueue, Distance(world.position), owner.id);

    internal void Add(EffectRenderer effect, Material material) =>
        Add(new Entry(material, Matrix.identity, null)
            { effect = effect }, material.renderQueue, Distance(effect.transform.position), effect.id);

    /// <summary>At this place in the order, <see cref="Blur.picture"/> is taken from all that was drawn before.</summary>
    internal void AddBlur(Material material, int queue) => Add(new Entry(material, Matrix.identity, null) { blurs = true }, queue, 0, 0);

    internal void Begin(Vector3 eye, Vector3 forward)
    {
        m_eye = eye;
        m_forward = forward;
        m_entries.Clear();
        m_order.Clear();
    }

    /// <param name="onScreen">False for the picture of a camera with a target, which may be shown in front of any blur.</param>
    internal void Draw(in Pass pass, in Viewpoint viewpoint, bool onScreen = true)
    {
        if (Backend.headless)
            return;

        m_order.Sort();
        GroupLights();
        FillEffects(viewpoint);
        Span<Entry> entries = CollectionsMarshal.AsSpan(m_entries);
        foreach (Place place in m_order)
        {
            ref Entry entry = ref entries[place.index];
            try
            {
                if (entry.blurs)
                    Blur.Take(pass, place.queue);
                else if (onScreen && Blur.skipsDraws)
                    continue;
                else if (entry.mesh is not null)
                    pass.Draw(entry.mesh, entry.first, entry.material, entry.world, entry.values);
                else
                    pass.Draw(entry.quads ?? m_effects, entry.first, entry.count, entry.material, entry.world, entry.values);
            }
            catch (Exception error)
            {
                Log.Write(error);
            }
        }
    }

    /// <summary>Light adds up the same in any order, so neighbours that only add light are put together by material.</summary>
    private void GroupLights()
    {
        Span<Place> order = CollectionsMarshal.AsSpan(m_order);
        Span<Entry> entries = CollectionsMarshal.AsSpan(m_entries);
        for (int first = 0, end = 0; first < order.Length; first = ++end)
        {
            for (; end < order.Length && entries[order[end].index].effect is { onlyAddsLight: true }; end++)
                order[end] = order[end] with { distance = 0, age = entries[order[end].index].material.id };
            order[first..end].Sort();
        }
    }

    private void FillEffects(in Viewpoint viewpoint)
    {
        m_effects.Clear();
        Span<Entry> entries = CollectionsMarshal.AsSpan(m_entries);
        int run = -1;
        foreach (Place place in m_order)
        {
            ref Entry entry = ref entries[place.index];
            if (entry.effect is null)
            {
                run = -1;
                continue;
            }
            if (run < 0 || !ReferenceEquals(entries[run].material, entry.material))
            {
                run = place.index;
                entry.first = m_effects.count;
            }
            entry.effect.Fill(m_effects, viewpoint);
            entries[run].count = m_effects.count - entries[run].first;
        }
    }

    private float Distance(Vector3 point) => Vector3.Dot(point - m_eye, m_forward);

    private void Add(in Entry entry, int queue, float distance, int age)
    {
        m_order.Add(new Place(queue, queue < Material.BLENDED_FROM ? distance : -distance, age, m_entries.Count));
        m_entries.Add(entry);
    }

    private record struct Entry(Material material, Matrix world, ShaderValues? values)
    {
        public Mesh? mesh;
        public QuadBuffer? quads;
        public EffectRenderer? effect;
        public int first, count;
        public bool blurs;
    }

    /// <summary>At equal distance the older renderer comes first, so the layers of an effect keep the order of their template.</summary>
    private readonly record struct Place(int queue, float distance, int age, int index) : IComparable<Place>
    {
        public int CompareTo(Place other) => (queue, distance, age, index).CompareTo((other.queue, other.distance, other.age, other.index));
    }
}

/// <summary>Where a camera stands and how it is turned, for quads that face it.</summary>
internal readonly record struct Viewpoint(Vector3 eye, Quaternion rotation, bool orthographic)
{
    public Vector3 right { get; } = rotation * Vector3.right;
    public Vector3 up { get; } = rotation * Vector3.up;
    public Vector3 forward { get; } = rotation * Vector3.forward;

    /// <summary>The unit vector across something that runs <paramref name="along"/> at a point, as the camera sees it.</summary>
    public Vector3 Across(Vector3 point, Vector3 along) => Vector3.Cross(orthographic ? forward : point - eye, along).normalized;
}
