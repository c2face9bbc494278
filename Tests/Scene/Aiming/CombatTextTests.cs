/*
 * Checks the texts that rise from ships in battle: which hits share one number, which words have
 * to wait, and that texts keep clear of each other. Each test opens a range, causes damage, charge
 * or conditions, lets frames pass and then reads what the scene holds. The tests on crowding look
 * at every frame, since an overlap may last for only one.
 */
namespace Tests;

public sealed class CombatTextTests : RangeTest
{
    /// <summary>
    /// The query runs anew at each enumeration, so a test that compares within one frame copies it
    /// into a list first.
    /// </summary>
    private static IEnumerable<string> Shown => InScene<CombatText>().Where(text => text.IsShowing).Select(text => text.Text);

    [Test]
    public void HitsThatArriveWhileATextWaitsAreSummedAndCritsStandApart()
    {
        Open(enemies: "Windlass@60");
        // The 7 is shown at once. The other three wait behind it and become one number: 1000 +
        // 2000 + 3000 = 6 000.
        foreach (int damage in (int[])[7, 1000, 2000, 3000])
            Damage(Enemy(), damage);
        Damage(Enemy(), 55, crit: true);
        // This hit leaves no trace: there is no -9, and the sum isn't 6 009.
        Damage(Enemy(), 9, cause: UnitActionCause.AutoAbility);
        Seconds(0.8f);
        Assert.That(Shown, Is.EquivalentTo((string[])["-7", "-6 000", "-55!"]));
    }

    [Test]
    public void SmallHitsJoinTheNumberThatStands()
    {
        Open(enemies: "Windlass@60");
        foreach (int damage in (int[])[5000, 7, 8])
        {
            Damage(Enemy(), damage);
            // Each hit lands while the first number still stands, so 5000 + 7 + 8 ends as a single
            // -5 015.
            Seconds(0.3f);
        }

        Assert.That(Shown, Is.EqualTo((string[])["-5 015"]));
    }

    [Test]
    public void WordsComeOneAfterTheOther()
    {
        Open();
        ConditionType[] kinds = [ConditionType.Stun, ConditionType.Silence, ConditionType.Stun];
        Array.ForEach(kinds, kind => Give(kind, Enemy(), 5));
        List<string> read = [];
        for (int frame = 0; frame < 180; frame++)
        {
            Frames(1);
            List<string> words = [.. Shown];
            Assert.That(words, Has.Count.LessThan(2));
            // A word stands for many frames and is noted only when it differs from the last one.
            // Two stuns in a row would count as one, so a silence lies between them.
            if (words is [var word] && word != read.LastOrDefault())
                read.Add(word);
        }

        Assert.That(read, Is.EqualTo((string[])["STUNNED", "SILENCED", "STUNNED"]));
    }

    [Test]
    public void TenWordsAtOnceAreReadSoonAndNoneOnAnother()
    {
        Open();
        Camera camera = Camera.main!;
        for (int i = 0; i < 5; i++)
        {
            Give(ConditionType.Stun, Enemy(), 5);
            Give(ConditionType.Silence, Enemy(), 5);
        }

        HashSet<CombatText> before = [];
        int read = 0;
        for (int frame = 0; frame < 150; frame++)
        {
            Frames(1);
            HashSet<CombatText> words = [.. InScene<CombatText>().Where(text => text.IsShowing)];
            // Only texts that weren't showing a frame ago are added, which must come to 5 × 2 =
            // 10.
            read += words.Except(before).Count();
            before = words;
            Assert.That(words, Has.Count.LessThan(3));
            if (words.ToArray() is [var one, var other])
                Assert.That(Core(one.GetArea(camera)).Overlaps(Core(other.GetArea(camera))), Is.False, $"frame {frame}");
        }

        Assert.That(read, Is.EqualTo(10));
    }

    [Test]
    public void InAHailOfHitsTextsKeepOffEachOtherAndOffTheBars()
    {
        Open(enemies: "Windlass@60,Windlass@60,Windlass@60,Windlass@60");
        Camera camera = Camera.main!;
        int most = 0;
        for (int frame = 0; frame < 120; frame++)
        {
            if (frame % 20 == 0)
                Array.ForEach([FRONT, LEFT, RIGHT, BACK], place => Damage(Enemy(place), 100 + frame, crit: frame % 40 == 0));

            Frames(1);
            List<Rect> texts = [.. InScene<CombatText>().Where(text => text.IsShowing).Select(text => Core(text.GetArea(camera)))];
            // Texts are cut to their core, while bars count with their full area.
            List<Rect> all = [.. texts, .. UI_HpBar.Shown.Select(bar => bar.GetArea(camera))];
            // The list holds the text itself, so a count of 1 means that it touches nothing else.
            Assert.That(texts.Select(text => all.Count(text.Overlaps)), Has.All.EqualTo(1), $"frame {frame}");
            most = Math.Max(most, texts.Count);
        }

        // Without this the check above would also pass if hardly any text appeared.
        Assert.That(most, Is.AtLeast(12));
        Assert.That(UI_HpBar.Shown, Has.Count.EqualTo(8));
    }

    [Test]
    public void TextsAreUsedAgainAndGoWithTheirShip()
    {
        Open();
        for (int i = 0; i < 3; i++)
        {
            Enemy().RecoverCharge(0.257f, UnitActionCause.ActiveAbility);
            Enemy().RecoverCharge(0.5f, UnitActionCause.RoundEnd);
            Seconds(0.3f);
            // 0.257 is cut to 25, not rounded to 26, and the charge of the round's end stays
            // silent.
            Assert.That(Shown, Is.EqualTo((string[])["CHARGE +25%"]));
            Seconds(1.5f);
        }

        // Three rounds have made one object, which is used again.
        Assert.That(InScene<CombatText>(), Has.Count.EqualTo(1));
        Enemy().Dispose();
        Frames(2);
        Assert.That(InScene<CombatText>(), Is.Empty);

        // One number flies and one still waits.
        Damage(Enemy(LEFT), 100);
        Damage(Enemy(LEFT), 200);
        Enemy(LEFT).Dispose();
        // Long enough for the waiting 200 to come up, which it must not do without its ship.
        Seconds(3);
        Assert.That(InScene<CombatText>(), Is.Empty);
    }

    /// <summary>A line is higher than its letters, so edges may touch.</summary>
    private static Rect Core(Rect area) => new(area.min + area.size * 0.15f, area.size * 0.7f);
}
