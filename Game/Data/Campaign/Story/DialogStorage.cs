/*
 * Keeps the dialogs in one table, whose single instance serves the lookups of DialogData.
 */
namespace Game.Data;

/// <summary>The conversations of the story.</summary>
[StoragePath("data/dialog_data")]
public sealed class DialogStorage : StorageBase<DialogData>
{
    public static DialogStorage Instance => (DialogStorage)GetInstance<DialogStorage>()!;
    public override StorageType StorageType => StorageType.Dialogs;
}
