using System.Reflection;

namespace Game.Core;

// What must happen to all sections alike.
public sealed partial class PlayerData : IListeningSection
{
    private static readonly PropertyInfo[] s_listening =
    [
        .. typeof(PlayerData).GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(section => typeof(IListeningSection).IsAssignableFrom(section.PropertyType)),
    ];

    /// <summary>Another record has taken this one's place.</summary>
    public void StopListening()
    {
        foreach (PropertyInfo section in s_listening)
            ((IListeningSection?)section.GetValue(this))?.StopListening();
    }
}
