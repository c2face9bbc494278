/*
 * Compiles a small page from markup, runs WindowLayoutCheck on the bytes and expects either no
 * line or exactly one that begins with the fault.
 */
using Builder;

namespace Tests;

public sealed class WindowLayoutCheckTests : EngineTest
{
    /// <summary>
    /// The German text is the longer one, so it is the one that has to shrink at a width of 100.
    /// </summary>
    private static readonly TextLine[] s_texts =
    [
        new(Language.English, "", null, "Leave", "Leave", default),
        new(Language.German, "", null, "Leave", "Das Gefecht verlassen", default),
    ];

    /// <summary>
    /// In the fourth case "b" covers -10 to 50 across and so hides the middle of "a" at 0. In the
    /// fifth the topmost box is off and hides nothing.
    /// </summary>
    [TestCase("<label text='[Leave]' w='300' lines='1'/>", null)]
    [TestCase("<label text='[Leave]' w='100' lines='1'/>", "error: \"Das Gefecht verlassen\" shrinks to size 10")]
    [TestCase("<label text='[Leave]' w='100' lines='1' overflow='clamp'/>", null)]
    [TestCase("<box name='a' size='60' hit='true'/><box name='b' size='60' cx='20' hit='true'/>",
        "warning: the middle of \"a\" can't be pressed")]
    [TestCase("<box inset='0' hit='true'/><box size='60' hit='true'/><box size='60' hit='true' off='true'/>", null)]
    [TestCase("<box name='a' size='60' top='700' hit='true'/><box size='60' bottom='680' hit='true'/>", "warning",
        TestName = "areas that meet at 4:3 only")]
    public void Reports(string children, string? fault)
    {
        var report = new ContentReport();
        byte[] template = new TemplateCompiler(report).Compile(Tag.Parse($"<box>\n{children}</box>", "Page.xml", report)!, "Page");
        WindowLayoutCheck.Check(template, "Page", s_texts, report);
        Assert.That(report.lines, fault is null ? Is.Empty : Has.One.Items.And.All.StartWith($"Page.xml(2): {fault}"));
    }
}
