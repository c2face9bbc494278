/*
 * Checks what becomes of content that is read from text or bytes: XML templates are cloned into
 * the scene and followed to their draw calls, and a mesh is written to its file form and read
 * back. Faulty input has to be refused with an exception, which for templates names the fault.
 */
namespace Tests;

public sealed class SceneElementTests : EngineTest
{
    [Test]
    public void ACloneOfAnEffectTemplateDrawsAsWritten()
    {
        var gpu = RecordingGpu.Install();
        EngineObject.Clone(Templates.FromXml("""
            <object>
              <color name="ember" value="#FF0000"/>
              <camera pos="0 0 -9" ignores="5"/>
              <particles burst="3" life="1..2" size="2" color="ember #00FF00" blend="alpha" queue="3100"/>
              <mesh mesh="quad" shader="Engine/Flat" _Color="ember/50" blend="add"/>
              <line layer="5"/>
            </object>
            """));
        List<RecordingGpu.Call> calls = gpu.Frame();
        // The quad has 4 vertices and the burst of 3 particles has 4 each, 12 in all, drawn second
        // because of queue 3100. The line is on layer 5, which the camera ignores, and so makes no
        // call.
        Assert.That(calls.Select(call => (call.State.blend, call.Vertices.Length)),
            Is.EqualTo(new[] { (BlendMode.Add, 4), (BlendMode.Premultiplied, 12) }));
        Assert.That(calls[0].Values["_Color"], Is.EqualTo(new[] { 1, 0, 0, 0.5f }));
        // A particle of size 2 reaches 1 from its centre, hence the corner at -1, -1; red is
        // ember, the first of its two colours.
        Assert.That(calls[1].Vertices[0], Is.EqualTo(new Vertex(new Vector3(-1, -1, 0), Vector2.zero, Color.red)));
    }

    [TestCase("""<mesh _Colour="1 1 1"/>""", "has no \"_Colour\"; did you mean \"_Color\"?")]
    [TestCase("""<mesh shader="Engine/Flatt"/>""", "there is no Shader")]
    [TestCase("""<particles life="1 2"/>""", "two joined by \"..\"")]
    public void AFaultIsNamed(string xml, string message) =>
        Assert.That(() => Templates.FromXml(xml), Throws.TypeOf<ContentException>().With.Message.Contains(message));

    [Test]
    public void AMeshSurvivesItsFileAndACutFileIsRefused()
    {
        var mesh = new Mesh();
        mesh.CopyFrom(Shapes.Named("cube")!);
        // A second list of triangles shows that the file keeps each list apart, with its winding.
        mesh.SetTriangles([2, 1, 0], 1);
        mesh.anchors = [new MeshAnchor("nozzle", new Vector3(1, 2, 3), 0.5f)];
        byte[] file = MeshFile.Write(mesh);
        Mesh read = MeshFile.Read(file);

        Assert.That((read.vertices, read.uvs, read.GetTriangles(1), read.anchors),
            Is.EqualTo((mesh.vertices, mesh.uvs, new[] { 2, 1, 0 }, mesh.anchors)));
        Assert.That(() => MeshFile.Read(file[..100]), Throws.TypeOf<InvalidDataException>());
    }
}
