namespace Game.Foundation;

public sealed partial class RuntimeMemory
{
    public readonly record struct ObjectInfo(string Name, long MemorySize);

    /// <summary>The memory in use at one moment: eight kinds of objects, then five figures of the runtime.</summary>
    public sealed class Snapshot(string name)
    {
        public string Name { get; } = name;

        public float Time { get; } = (float)Engine.Time.real;

        public int FrameCount { get; } = Engine.Time.frame;

        public IReadOnlyList<MemoryForType> Types { get; } =
        [
            new("Textures", () => Living<Texture>().Concat(Living<CubeTexture>())),
            new("Meshes", Living<Mesh>),
            new("Materials", Living<Material>),
            new("Animators", Animators),
            new("Clips", Living<AnimationClip>),
            new("Sounds", Living<AudioClip>),
            new("Shaders", Living<Shader>),
            new("Bundles", Bundles),
            new("Heap", HeapSize),
            new("Heap in use", () => GC.GetTotalMemory(forceFullCollection: false)),
            new("Working set", () => Environment.WorkingSet),
            new("Committed", Committed),
            new("Unused", () => Math.Max(Committed() - HeapSize(), 0)),
        ];

        internal string When => FormattableString.Invariant($"{Time:F2} ({FrameCount})");

        public void Update() => UpdateAsync().Sync();

        /// <summary>Measures one kind a frame.</summary>
        public IEnumerator UpdateAsync()
        {
            foreach (MemoryForType kind in Types)
            {
                kind.Update();
                yield return null;
            }
        }

        // The runtime's two figures are those of the last collection; the heap has grown since by at least what is in use.
        private static long HeapSize() => Math.Max(GC.GetGCMemoryInfo().HeapSizeBytes, GC.GetTotalMemory(forceFullCollection: false));

        private static long Committed() => Math.Max(GC.GetGCMemoryInfo().TotalCommittedBytes, HeapSize());

        private static IEnumerable<ObjectInfo> Living<T>() where T : Asset =>
            Assets.Living<T>().Select(asset => new ObjectInfo(asset.name, Assets.Size(asset)));

        private static IEnumerable<ObjectInfo> Bundles() =>
            Assets.bundles.Select(bundle => new ObjectInfo(bundle.name, File.Exists(bundle.file) ? new FileInfo(bundle.file).Length : 0));

        // Only counted: their clips are assets of their own.
        private static IEnumerable<ObjectInfo> Animators()
        {
            var animators = new List<Animator>();
            SceneObject.FindAll(animators, inactive: true);
            return animators.Select(animator => new ObjectInfo(animator.name, 0));
        }
    }

    /// <summary>One row of a snapshot: all objects of a kind, or one figure.</summary>
    public sealed class MemoryForType(string name, Func<IEnumerable<ObjectInfo>> list)
    {
        private readonly Func<long>? m_figure;

        public MemoryForType(string name, Func<long> figure) : this(name, () => []) => m_figure = figure;

        public string Name { get; } = name;

        public long TotalMemory { get; private set; }

        public IReadOnlyList<ObjectInfo> Objects { get; private set; } = [];

        public void Update()
        {
            Objects = [.. list()];
            TotalMemory = m_figure?.Invoke() ?? Objects.Sum(info => info.MemorySize);
        }

        public override string ToString() => FormattableString.Invariant($"{TotalMemory / 1024.0 / 1024:F2} MB {Objects.Count}");
    }
}
