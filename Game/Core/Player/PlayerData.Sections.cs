using System.Reflection;

namespace Game.Core;

// What must happen to all sections alike. They are found by what they implement.
public sealed partial class PlayerData : IListeningSection, IRestartingSection
{
    private static readonly PropertyInfo[] s_listening = SectionsThatAre<IListeningSection>();
    private static readonly PropertyInfo[] s_restarting = SectionsThatAre<IRestartingSection>();

    /// <summary>Another record has taken this one's place.</summary>
    public void StopListening()
    {
        foreach (PropertyInfo section in s_listening)
            ((IListeningSection?)section.GetValue(this))?.StopListening();
    }

    /// <summary>The game begins anew, and perhaps with this record.</summary>
    public void OnRestart()
    {
        foreach (PropertyInfo section in s_restarting)
            ((IRestartingSection?)section.GetValue(this))?.OnRestart();
    }

    private static PropertyInfo[] SectionsThatAre<T>() =>
    [
        .. typeof(PlayerData).GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(static section => typeof(T).IsAssignableFrom(section.PropertyType)),
    ];
}
