/*
 * Writes a sample source file into a temporary project, runs Dialect on it and compares the places
 * it reports with the lines that the sample itself marks. The expected list is computed from CODE,
 * so a new case needs just a new line there, with or without the mark. MakeProject and DropProject
 * give the test its own folder and remove it.
 */
using Builder;

namespace Tests;

/// <summary>
/// The sample sets forms that are named beside close neighbours that are not. A var is accepted
/// where the right side shows the type, as in Ship.Parse or a cast, and named where it doesn't, as
/// in made.Next(). Pop() and Pop(1) mean the same and are both named in a Window, but Pop(2) does
/// something that Close can't. Assigning a looked-up text is named for KeyLabel, which has
/// SetTextById, and not for Label, which lacks it.
/// </summary>
public sealed class DialectTests
{
    /// <summary>Each line that ends with "!" is to be named, and no other.</summary>
    private const string CODE = """
        using System.Collections.Generic;
        using System.Linq;
        class Label
        {
            public string text = "";
        }
        class KeyLabel
        {
            public string text { get; set; } = "";
            public void SetTextById(string key) => text = TextStorage.GetText(key);
        }
        static class TextStorage
        {
            public static string GetText(string key) => key;
        }
        class WindowStack
        {
            public static WindowStack? Instance;
            public void Pop(int count = 1) => Instance?.Pop();
        }
        class Form
        {
            protected void Listen(System.Action begin, System.Action end) => begin();
        }
        class Window : Form
        {
            public void Close() => WindowStack.Instance?.Pop();
        }
        class Page : Window
        {
            static System.Action? s_changed;
            int m_count;
            void Fill() => m_count++;
            void OnShow() => Listen(() => s_changed += Fill, () => s_changed -= Fill);
            void OnHide()
            {
                m_count -= 1;
                s_changed -= Fill; // !
            }
            void GoBack() => WindowStack.Instance?.Pop(); // !
            void Leave() => WindowStack.Instance!.Pop(1); // !
            void LeaveBoth() => WindowStack.Instance?.Pop(2);
        }
        class Ship
        {
            int m_x, m_y, m_health, m_shield;
            static Ship Parse(string text) => new();
            static string GetText(string key) => key;
            Ship Next() => this;
            void SetUp(int value) => (m_health, m_shield) = (value, 0); // !
            void Name(Label plain, KeyLabel label, KeyLabel? other, bool isBig)
            {
                plain.text = TextStorage.GetText("Ship");
                label.text = $"{TextStorage.GetText("Ship")} 1";
                label.text = isBig ? "" : TextStorage.GetText("Ship");
                label.text = TextStorage.GetText("Ship"); // !
                other?.text = TextStorage.GetText(isBig ? "Ship" : "Boat"); // !
            }
            void Write(List<Ship> ships, Dictionary<int, Ship> byId, object other)
            {
                (m_x, m_y) = (1, 2);
                (m_health, m_shield) = (m_shield, m_health);
                (m_health, m_shield) = (m_shield, 0); // !
                (m_health, m_shield) = (1,  // !
                    2);
                var made = new Ship();
                var parsed = Ship.Parse("");
                var listed = ships.ToList();
                var cast = (Ship)other;
                var unnamed = ships.Select(ship => new { ship.m_x, ship.m_y });
                foreach (var each in unnamed)
                    m_x = each.m_x;
                if (other is var same && same == made)
                    return;
                var next = made.Next(); // !
                var number = (int)m_x; // !
                var text = "a built-in type is short"; // !
                foreach (var ship in ships) // !
                    m_x = 0;
                foreach (var (id, ship) in byId) // !
                    m_x = 0;
                byId.TryGetValue(1, out var found); // !
                Ship twice = new Ship(); // !
                Ship later = new(); // !
                Ship again = Ship.Parse(""); // !
                Ship told = made.Next();
                const string END = "";
                string named = $"{Ship.GetText("Power")}: {m_x}"; // !
                string logged = $"{told}: {Ship.GetText("Power")}";
                string wide = "…………………………………………………………………………………………"; // !
            }
        }
        """;

    private DirectoryInfo m_project = null!;

    [SetUp]
    public void MakeProject() => m_project = Directory.CreateTempSubdirectory();

    /// <summary>
    /// Runs after a failed test too, so no folder stays behind.
    /// </summary>
    [TearDown]
    public void DropProject() => m_project.Delete(recursive: true);

    /// <summary>
    /// Lines without a mark matter as much as those with one: a report on an accepted neighbour
    /// fails the test just as a missed fault does.
    /// </summary>
    [Test]
    public void WhatIsWrittenInAnotherWayIsNamedWithItsLine()
    {
        string folder = m_project.CreateSubdirectory("Fleet").FullName;
        string file = Path.Combine(folder, "Ship.cs");
        File.WriteAllText(Path.Combine(folder, "Fleet.csproj"), "");
        // Each "…" becomes five characters, so the marked line is overlong in the written file
        // though not in this one. The replacement adds no line breaks, so line numbers in CODE and
        // in the file agree.
        File.WriteAllText(file, CODE.Replace("…", "wide "));

        var report = new ContentReport();
        // The root is the temporary folder, one level above the file, which is why reported paths
        // begin with Fleet/.
        new Dialect(new SourceCode(m_project.FullName), file, report).Check();

        // The part before the first ": " is the place, such as Fleet/Ship.cs(38) for the
        // unsubscription in OnHide. Index counts from 0, so that line has index 37. Order doesn't
        // matter but number does: a marked line that is reported twice fails. A statement over two
        // lines carries its mark on the first, where it has to be reported. The whole report is
        // shown when the lists differ.
        Assert.That(report.lines.Select(line => line.Split(": ")[0]), Is.EquivalentTo(
            from line in CODE.Split('\n').Index()
            where line.Item.EndsWith("// !", StringComparison.Ordinal)
            select $"Fleet/Ship.cs({line.Index + 1})"), string.Join('\n', report.lines));
    }
}
