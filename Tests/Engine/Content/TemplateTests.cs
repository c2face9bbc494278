/*
 * Checks the compiler that turns XML into templates, with its defines, parameters, field links and
 * error messages. KIT supplies the defines, and the probe components at the end are the targets
 * that the XML names through their class, field and method names. One test builds a page and
 * inspects its clone, one counts the errors in a faulty page, and one makes sure that a define
 * inside itself is refused.
 */
namespace Tests;

public sealed class TemplateTests : EngineTest
{
    /// <summary>
    /// A knob gets an icon only if one is given, and its caption always. The caption's field
    /// attribute can name two places: m_label of the knob and, through the label parameter, a field
    /// of the page. What stands inside a frame goes to its content element.
    /// </summary>
    private const string KIT = """
        <kit>
          <color name="accent" value="#39B5FF"/>
          <define name="knob" from="object" is="ProbeKnob" m_size="2" params="text icon label">
            <object name="icon" if="{icon}"/>
            <object id="caption" field="m_label {label}" is="ProbeCaption" m_text="{text}"/>
            <ProbeKnob m_mark="#caption"/>
          </define>
          <define name="knob-main" from="knob" m_color="accent/50"/>
          <define name="frame" from="object"><object name="inside"><content/></object></define>
        </kit>
        """;

    [Test]
    public void DefinesFieldsRecordsAndMethodsArriveInTheClone()
    {
        SceneObject template = Templates.FromXml("""
            <frame m_ease="0,0 0.5,2 1,1" m_timer.m_seconds="3">
              <knob-main field="m_accept" label="m_timer.m_label" text="Yes" icon="x" OnAction="Accept"/>
              <knob field="m_knobs" m_size="{n}" repeat="3" off="true" pos="0 {n} 0"/>
              <ProbePage><m_rows><item m_seconds="1"/><item m_seconds="2"/></m_rows></ProbePage>
            </frame>
            """, "ProbePage", null, KIT);

        // The clone must have links of its own: pressing its button sets Accepted on the clone and
        // leaves the template as it was.
        ProbePage page = EngineObject.Clone(template.Get<ProbePage>()!);
        page.m_accept.OnAction!();

        Assert.That((page.Accepted, template.Get<ProbePage>()!.Accepted), Is.EqualTo((true, false)));
        Assert.That(page.transform.Find("inside/m_accept/icon"), Is.Not.Null);
        // The size 2 comes from knob, which knob-main builds on, and accent/50 is the accent
        // colour at half alpha, 80 in hex.
        Assert.That((page.m_accept.m_size, page.m_accept.m_color.ToString(), page.m_timer.m_label!.m_text),
            Is.EqualTo((2, "#39B5FF80", "Yes")));
        // The repeat counts {n} from 0, which gives the sizes 0, 1 and 2. No icon was given, so
        // the caption is the only child.
        Assert.That(page.m_knobs.Select(knob => (knob.m_size, knob.transform.childCount, knob.live)),
            Is.EqualTo(new[] { (0, 1, false), (1, 1, false), (2, 1, false) }));
        Assert.That(page.m_knobs.TrueForAll(knob => knob.m_mark == knob.m_label.transform), "each use of a define finds its own id");
        Assert.That((page.m_timer.m_seconds, page.m_rows[1].m_seconds, page.m_ease.Evaluate(0.5f)), Is.EqualTo((3f, 2f, 2f)));
    }

    [Test]
    public void TenPlantedMistakesGiveTenLines()
    {
        const string SOURCE = """
            <frame>
              <knop/>
              <knob field="m_knob"/>
              <knob m_sise="1"/>
              <knob m_size="big"/>
              <knob m_color="acent"/>
              <knob OnAction="Acept"/>
              <object is="ProbeCaptoin"/>
              <object field="m_knobs"/>
              <knob m_mark="#nowhere"/>
            </frame>
            """;
        var report = new ContentReport();
        var compiler = new TemplateCompiler(report);
        // The kit has to be learned before the page is compiled, or its frame and knobs would be
        // unknown.
        compiler.Learn(Tag.Parse(KIT, "kit.xml", report)!);

        Templates.Check(compiler.Compile(Tag.Parse(SOURCE, "page.xml", report)!, "ProbePage"), "page", report);

        // Keeps the part before the message, such as page.xml(4). The order of the lines doesn't
        // matter, but a mistake reported twice or not at all does.
        Assert.That(report.lines.Select(line => line.Split(": error: ")[0]),
            Is.EquivalentTo(Enumerable.Range(1, 10).Select(line => $"page.xml({line})")));
        Assert.That(report.lines, Does.Contain("page.xml(3): error: ProbePage has no field \"m_knob\"; did you mean \"m_knobs\"?"));
        Assert.That(report.lines, Does.Contain(
            "page.xml(1): error: ProbePage.m_accept (ProbeKnob) is required and not set: write field=\"m_accept\" on its element"));
    }

    [Test]
    public void ADefineThatContainsItselfIsAnErrorAndNoHang() =>
        Assert.That(() => Templates.FromXml("""<object><define name="loop"><loop/></define><loop/></object>"""),
            Throws.TypeOf<ContentException>().With.Message.Contains("contains itself"));

    private sealed class ProbeCaption : Component
    {
        [Serialize] public string m_text = "";
    }

    private sealed class ProbeKnob : Component
    {
        [Serialize] public int m_size;
        [Serialize] public Color m_color;
        /// <summary>
        /// Not nullable and therefore required, like m_accept on the page, whose absence is
        /// reported as an error.
        /// </summary>
        [Serialize] public ProbeCaption m_label = null!;
        [Serialize] public Transform? m_mark;

        public Action? OnAction { get; set; }
    }

    private sealed class ProbePage : Component
    {
        [Serialize] public ProbeKnob m_accept = null!;
        [Serialize] public List<ProbeKnob> m_knobs = [];
        [Serialize] public Row m_timer = new();
        [Serialize] public Row[] m_rows = [];
        [Serialize] public Curve m_ease = new();

        public bool Accepted { get; private set; }

        /// <summary>
        /// Reached only by its name, from OnAction in the XML, so renaming it here breaks the
        /// template.
        /// </summary>
        private void Accept() => Accepted = true;

        /// <summary>
        /// The attribute stands on the class: its fields have none of their own and are filled all
        /// the same. The label is nullable and may stay empty without an error.
        /// </summary>
        [Serialize]
        public sealed class Row
        {
            public float m_seconds;
            public ProbeCaption? m_label;
        }
    }
}
