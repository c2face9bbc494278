/*
 * Checks that a ThreadedGpu, which passes calls to another IGpu on a thread of its own, gives the
 * same result as calling that one directly, and that Mipmaps averages pixels correctly.
 * RecordingGpu stands at the far end and notes what arrives, while Context notes which thread
 * holds the graphics context. Close comes before the records are read, as until then the thread
 * may still be behind.
 */
namespace Tests;

public sealed class ThreadedGpuTests : EngineTest
{
    [Test]
    public void TheCardGetsTheSameFramesAsWithoutTheThread()
    {
        new SceneObject("camera").Add<Camera>().glow = 1;
        var cube = new SceneObject("cube").Add<MeshRenderer>();
        cube.transform.position = Vector3.forward * 5;

        var direct = new RecordingGpu();
        Play(direct);
        var behind = new RecordingGpu();
        var threaded = new ThreadedGpu(behind, new Context());
        Play(threaded);
        threaded.Close();

        // Without this, two empty recordings would count as equal.
        Assert.That(direct.Calls, Has.Count.GreaterThan(10));
        Assert.That(behind.Calls.Select(Describe), Is.EqualTo(direct.Calls.Select(Describe)));

        // Each frame frees the mesh of the frame before, so handles are used again while the thread is still behind.
        void Play(IGpu gpu)
        {
            Backend.Use(new NullWindow(1280, 720), gpu, new NullSpeaker());
            foreach (var shape in (string[])["cube", "sphere", "quad", "cube"])
            {
                EngineObject.DestroyNow(cube.sharedMesh);
                cube.sharedMesh = new Mesh();
                // A copy of its own, so that destroying it in the next round leaves the mesh found
                // by name intact.
                cube.sharedMesh.CopyFrom(Mesh.Find(shape)!);
                Frames();
            }
            Backend.UseNull();
        }

        // Puts the contents of a call into text, so that calls from two recordings are compared by
        // value.
        static string Describe(RecordingGpu.Call call) =>
            $"{call.TargetWidth} {call.Source} {call.State} {string.Concat(call.Vertices)} {string.Join(' ', call.Values["e_World"])}";
    }

    [Test]
    public void AnUploadLargerThanTheTapeArrivesBeforeTheFrameIsShown()
    {
        var (card, context) = (new RecordingGpu(), new Context());
        var gpu = new ThreadedGpu(card, context);
        (int Thread, int Updates) shown = default;

        gpu.Update(gpu.Create(GpuKind.Texture, default, new byte[3]), 8, new byte[9_000_001]);
        // The callback notes the thread it runs on and how many uploads have arrived by then,
        // which must already include the large one.
        gpu.Present(() => shown = (Environment.CurrentManagedThreadId, card.Updates.Count));
        gpu.Close();

        Assert.That(card.Updates, Is.EqualTo(new[] { (8, 9_000_001) }));
        Assert.That(shown.Updates, Is.EqualTo(1));
        // The caller lets go of the context, the thread takes it and presents, and at Close it
        // comes back to the caller.
        Assert.That(context.Owners, Is.EqualTo(new[] { 0, shown.Thread, 0, Environment.CurrentManagedThreadId }));
    }

    [Test]
    public void ARefusedProgramIsHeardByTheCallerAndDrawingGoesOn()
    {
        var gpu = new ThreadedGpu(new RecordingGpu { Refuses = GpuKind.Program }, new Context());

        // The refusal arises behind the thread but has to be thrown here, at the call that caused
        // it. The Read after it shows that the thread still answers.
        Assert.Throws<GpuException>(() => gpu.Create(GpuKind.Program, default, default));
        Assert.That(gpu.Read(gpu.Create(GpuKind.Target, default, default), 3, 2).width, Is.EqualTo(3));
        gpu.Close();
    }

    /// <summary>
    /// Channels are averaged apart and rounded: the lowest bytes 10, 20, 30 and 40 (hex) give 28,
    /// and FF, FF, 0, 0 give 80. With an odd width of 5 the middle pixel, 100, is left out.
    /// </summary>
    [TestCase(2, new uint[] { 0xFF000010, 0xFF000020, 0x00FF0030, 0x00FF0040 }, ExpectedResult = new uint[] { 0x80800028 })]
    [TestCase(5, new uint[] { 2, 4, 100, 6, 8 }, ExpectedResult = new uint[] { 3, 7 })]
    [TestCase(1, new uint[] { 2, 4, 6, 8 }, ExpectedResult = new uint[] { 3, 7 })]
    public uint[] AMipmapIsTheMeanOfEachChannel(int width, uint[] pixels)
    {
        var height = pixels.Length / width;
        // Source and target are the same array, so a pixel may be overwritten only after it was
        // read.
        Mipmaps.Halve(pixels, width, height, pixels);
        return pixels[..(Mipmaps.Half(width) * Mipmaps.Half(height))];
    }

    private sealed class Context : IGpuContext
    {
        /// <summary>The threads that held it, in order; 0 is nobody.</summary>
        public List<int> Owners { get; } = [];

        public void Enter() => Owners.Add(Environment.CurrentManagedThreadId);

        public void Leave() => Owners.Add(0);
    }
}
