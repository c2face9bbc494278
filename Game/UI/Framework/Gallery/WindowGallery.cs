using System.Diagnostics;
using System.Reflection;

namespace Game.UI;

/// <summary>Opens a window alone, filled by one of its samples.</summary>
public static class WindowGallery
{
    private const BindingFlags STATIC = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const string BACKDROP = "backdrops/space";

    // Up to this layer a window is a page, and leaves through the stack.
    private const float PAGE_LAYER = 10;

    /// <summary>What <see cref="Open"/> takes: each sample of each window, and the bare name of a window that has none.</summary>
    public static IEnumerable<string> Entries => UICore.WindowTypes.SelectMany(EntriesOf);

    public static IEnumerable<string> EntriesOf(Type window) =>
        SamplesOf(window).Select(sample => $"{window.Name}:{sample.Name}").DefaultIfEmpty(window.Name);

    /// <summary>Whether the back key does something else there than to leave.</summary>
    public static bool StaysOnBack(string entry) =>
        WindowTypeOf(entry).IsDefined(typeof(StaysOnBackAttribute)) || SampleOf(entry)?.IsDefined(typeof(StaysOnBackAttribute)) == true;

    /// <param name="entry">"NAME" for the first sample, or "NAME:SAMPLE".</param>
    /// <returns>False when there is no such window.</returns>
    public static bool Open(string entry)
    {
        if (entry == nameof(LoadScreen))
            return LoadScreen.ShowSample();
        if (UICore.FindWindowType(entry.Split(':')[0]) is null)
            return false;

        WindowTask task = TaskFor(entry);
        ServerPolls.AreHeld = SamplesOf(task.WindowType) is not [];
        var stack = WindowStack.Create();
        if (task.Window.m_zLayer <= PAGE_LAYER)
            stack.Push(task);
        else
            task.Run();
        ShowBackdrop();
        return true;
    }

    /// <param name="entry">As for <see cref="Open"/>.</param>
    /// <param name="watch">Stands still while the sample runs: some fight a whole battle for their figures.</param>
    public static WindowTask TaskFor(string entry, Stopwatch? watch = null)
    {
        MethodInfo? sample = SampleOf(entry);
        return new WindowTask(WindowTypeOf(entry), window =>
        {
            watch?.Stop();
            if (sample is not null)
                Fill(window, sample);
            watch?.Start();
        });
    }

    private static Type WindowTypeOf(string entry)
    {
        string name = entry.Split(':')[0];
        return UICore.FindWindowType(name) ?? throw new ArgumentException(
            $"There is no window \"{name}\"{ContentReport.Suggest(name, UICore.WindowTypes.Select(known => known.Name))}");
    }

    private static MethodInfo? SampleOf(string entry)
    {
        Type type = WindowTypeOf(entry);
        MethodInfo[] samples = SamplesOf(type);
        return entry.Split(':', 2) is not [_, var name] ? samples.FirstOrDefault() : Array.Find(samples, method => method.Name == name)
            ?? throw new ArgumentException(
                $"{type.Name} has no sample \"{name}\". It has: {string.Join(", ", samples.Select(method => method.Name))}");
    }

    private static void Fill(Window window, MethodInfo sample)
    {
        // Samples hand out items and set up modes, and their windows pay rewards: none of that may stay in a profile.
        DataSync.PlayerData?.Detach();
        SampleEvents.BindTo(window);
        sample.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [window], null);

        // Conditions remember what they have read of the player.
        ClientExpressionContext.Instance.ClearCache();
    }

    private static MethodInfo[] SamplesOf(Type type) =>
        [.. type.GetMethods(STATIC).Where(method => method.IsDefined(typeof(SampleAttribute)))];

    /// <summary>Where no scene is drawn, a window would stand on black, which hides its shadows and its dimming.</summary>
    private static void ShowBackdrop()
    {
        Transform parent = UICore.Instance.ParentOfWindows.transform;
        if (!Switches.Has("window") || Camera.main || parent.Find(nameof(WindowGallery)) || !UITexture.IsTextureExist(BACKDROP))
            return;

        UITexture picture = new SceneObject(nameof(WindowGallery), parent).Add<UITexture>();
        (picture.horizontalExtent, picture.verticalExtent) = (Extent.Stretch(), Extent.Stretch());
        picture.textureName = BACKDROP;
        picture.fit = PictureFit.Cover;
        picture.Add<Panel>().formDepth = -1;
        picture.StartRoutine(YieldToScene(picture));
    }

    private static IEnumerator YieldToScene(Widget backdrop)
    {
        yield return Wait.While(() => !Camera.main);
        EngineObject.Destroy(backdrop.obj);
    }
}
