/*
 * Checks when sounds start, merge, fade and end in the engine, with silent clips whose length is
 * known. Start clones a template that plays on waking, and the tests then advance the clock past
 * or just short of the clip's end. What still sounds is read from the sources themselves or from
 * the report of SceneCommands.Sounds, which has one line for each sound.
 */
namespace Tests;

public sealed class SoundTests : EngineTest
{
    private AudioClip m_clip = null!;

    /// <summary>
    /// 4000 samples at 8000 a second last 0.5 s, and the waits in the tests are chosen around that
    /// length.
    /// </summary>
    [SetUp]
    public void MakeClip() => m_clip = AudioClip.Create(new float[4000], 8000, 1);

    [Test]
    public void EqualSoundsStartedTogetherAreHeardOnceAndNeverGrowQuieter()
    {
        GameCore.SetSoundLevel(0.5f);
        AudioSourceEx first = Start();
        AudioSourceEx second = Start();
        second.DestroyOnEnd = true;
        Frames(2);
        // The later of two equal sounds is dropped, and with DestroyOnEnd its object goes too.
        Assert.That((first.Source!.isPlaying, second.exists), Is.EqualTo((true, false)));

        Seconds(0.6f);
        first.Play();
        Frames(2);
        // The template's 0.8 times the sound level of 0.5 gives 0.4. A replay that was lowered
        // once more would miss it.
        Assert.That((first.Source.isPlaying, first.Source.volume), Is.EqualTo((true, 0.4f)));
    }

    [Test]
    public void ALoopFollowsTheSwitchAndFadesWhenItsCauseIsGone()
    {
        AudioSourceEx loop = Start();
        var cause = new SceneObject("cause");
        loop.Source!.loop = true;
        loop.Instigator = cause;
        loop.DestroyOnEnd = true;
        // Four times the length of the clip, so only the loop keeps the object from its
        // DestroyOnEnd.
        Seconds(2);
        GameCore.SetSoundEnabled(false);
        Frames();
        Assert.That(SceneCommands.Sounds(), Does.EndWith("loop, mute"));

        GameCore.SetSoundEnabled(true);
        EngineObject.Destroy(cause);
        Seconds(0.4f);
        // Half of the template's 0.8 is left 0.4 s after the cause went, and 0.6 s later the
        // object must be gone.
        Assert.That((loop.Source.mute, loop.Source.volume), Is.EqualTo((false, 0.4f)).Within(0.05f));
        Seconds(0.6f);
        Assert.That(loop.exists, Is.False);
    }

    [Test]
    public void TheEndOfABattleLetsWhatEffectsHaveBegunRingOutAndARestartDoesNot()
    {
        AudioSource template = SceneObject.NewTemplate("loose").Add<AudioSource>();
        template.clip = AudioClip.Create(new float[800], 8000, 1);
        template.playOnWake = true;
        template.loop = true;
        AudioManager.Instance.CreateSound(template);
        AudioSourceEx engine = Start();
        AudioSourceEx lastBlast = Start();
        engine.Source!.loop = true;
        // Equal sounds that start together merge, so the engine gets a clip of its own and three
        // sounds remain to be counted.
        engine.Source.clip = AudioClip.Create(new float[800], 8000, 1);
        Frames(2);
        Assert.That(SceneCommands.Sounds().Split('\n'), Has.Length.EqualTo(3));

        AudioManager.Instance.DestroyAllSounds();
        Frames();
        // The two loops stop and the single blast plays on. An empty report would also split into
        // one piece, so isPlaying has to confirm that the blast is the one left.
        Assert.That((SceneCommands.Sounds().Split('\n').Length, lastBlast.Source!.isPlaying), Is.EqualTo((1, true)));

        AudioManager.Instance.DestroyAllSounds(includingEffects: true);
        Frames();
        Assert.That(SceneCommands.Sounds(), Is.Empty);
    }

    [Test]
    public void AClickIsHeardToItsEndInAPauseAndAPlayerDoesNotStackAClip()
    {
        // With the time scale at 0, the click can only reach its end if it runs on unscaled time.
        TimeManager.TimeScale = 0;
        AudioSource click = SoundManager.Play2DSound(m_clip, 1);
        SoundPlayer player = new SceneObject("player").Add<SoundPlayer>();
        Assert.That((player.Play(m_clip), player.Play(m_clip)), Is.EqualTo((true, false)));

        Seconds(0.4f);
        Assert.That(click.isPlaying, Is.True);
        // 0.6 s in all is past the 0.5 s of the clip, so the click is gone and the player accepts
        // the clip again.
        Seconds(0.2f);
        Assert.That((click.exists, player.Play(m_clip)), Is.EqualTo((false, true)));
    }

    private AudioSourceEx Start()
    {
        AudioSource template = SceneObject.NewTemplate("sound").Add<AudioSource>();
        template.clip = m_clip;
        template.volume = 0.8f;
        template.playOnWake = true;
        return EngineObject.Clone(template.Add<AudioSourceEx>());
    }
}
