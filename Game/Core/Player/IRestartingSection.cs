namespace Game.Core;

/// <summary>
/// A section of the player's record that knows more than is saved, like a battle under way. A restart cuts that off, and may keep the
/// record.
/// </summary>
public interface IRestartingSection
{
    /// <summary>Forgets what will never end now. Called before the record is loaded anew.</summary>
    void OnRestart();
}
