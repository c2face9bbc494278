// Shell: all destinations.
namespace Game.UI;

/// <summary>Leads the player where the server's configuration wants a button to go.</summary>
public static class ProcessButtonActions
{
    public static void HandleCondition(BaseCondition condition, IReadOnlyList<object?> data)
    {
    }
}
