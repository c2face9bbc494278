namespace Game.UI;

/// <summary>Lets a page that only the members of a clan have go when the player is none of them any more.</summary>
internal static class ClanEnd
{
    /// <summary>For the page to start whenever it shows. A letter tells the player why, and the page below what he can join.</summary>
    public static IEnumerator Follow(Window page)
    {
        yield return Wait.While(() => !page.IsActive() || !ClanDescriptionObserverTask.IsWithoutClan);
        page.Close();
    }
}
