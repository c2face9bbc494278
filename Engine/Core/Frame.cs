namespace Engine;

/// <summary>One frame, in order. This is the only place in Core that knows the other folders.</summary>
internal static class Frame
{
    private const int MOST_STEPS = 25;

    /// <summary>The picture is complete and not yet shown.</summary>
    public static event Action? drawn;

    /// <summary>After everything else of a frame.</summary>
    public static event Action? ended;

    public static void Run(float realSeconds, bool interpolate)
    {
        // 1. Clock.
        FrameStats.BeginFrame();
        Time.BeginFrame(realSeconds);
        App.BeginFrame();

        // 2. Window events, posted actions, finished loads.
        App.PollWindow();
        App.RunPosted();
        Loads.Complete();

        // 3. Starts.
        World.RunStarts();

        // 4. Pointer and key events go to the interface.
        UiEvents.Dispatch();
        FrameStats.End(FrameStats.Phase.Input);

        // 5. Fixed steps; a frame that would need too many drops the rest.
        for (int step = 0; step < MOST_STEPS && Time.TakeStep(); step++)
            RunFixedStep();
        Time.DropSteps();
        FrameStats.End(FrameStats.Phase.Steps);

        // 6. Poses between the last two steps.
        if (interpolate)
            Interpolation.Show(Time.stepShare);

        // 7. Frame callbacks.
        World.RunStarts();
        World.frame.Run();

        // 8. Routines.
        Routine.RunAll();

        // 9. Animators, clip players, particles.
        Animator.AdvanceAll(inFixedStep: false);
        ClipPlayer.AdvanceAll();
        Rendering.Simulate();

        // 10. Starts of what this frame has made.
        World.RunStarts();

        // 11. Late callbacks.
        World.lateFrame.Run();
        ParticleSystem.PrewarmAll();

        // 12. What was destroyed is never drawn again.
        World.RemoveDoomed();
        Audio.Frame();
        FrameStats.End(FrameStats.Phase.Logic);

        // 13. Layout and geometry of the interface.
        UiFrame.Refresh();
        Dev.FillOverlay();
        FrameStats.End(FrameStats.Phase.Interface);

        // 14. Cameras, overlay canvases, development overlay.
        bool shown = Rendering.isDue;
        if (shown)
            Rendering.Frame();

        // 15. The picture is complete and not yet shown.
        Routine.RunFrameEnd();
        Log.Raise(drawn);
        FrameStats.End(FrameStats.Phase.Draw);

        // 16. Present.
        if (shown)
            Rendering.Present();
        FrameStats.End(FrameStats.Phase.Present);
        ended?.Invoke();
    }

    private static void RunFixedStep()
    {
        Time.inFixedStep = true;
        Interpolation.BeginStep();
        World.RunStarts();
        ContactWorld.BeginStep();
        World.fixedStep.Run();

        // Animators in fixed mode, then contacts.
        Animator.AdvanceAll(inFixedStep: true);
        ContactWorld.EndStep();
        Interpolation.EndStep();
        Time.inFixedStep = false;
    }
}
