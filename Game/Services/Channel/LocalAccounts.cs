using System.Text.Json;

namespace Game.Services;

/// <summary>
/// The accounts that this profile has at the game's own channel. Their ids are as good as passwords, so the file is for its owner only,
/// and a file that can't be used is an error: a new account in its place would hide the old one's progress.
/// </summary>
public sealed class LocalAccounts
{
    public const string FILE_NAME = "accounts.json";

    private const int ID_BYTES = 16;

    /// <summary>The one used last stands first.</summary>
    public List<Account> List { get; init; } = [];

    private static string FilePath => Path.Combine(App.savePath, FILE_NAME);

    /// <exception cref="IOException">The file can't be read, or is damaged.</exception>
    public static LocalAccounts Load()
    {
        try
        {
            if (!File.Exists(FilePath))
                return new LocalAccounts();
            LocalAccounts? accounts = JsonSerializer.Deserialize<LocalAccounts>(File.ReadAllBytes(FilePath));
            return accounts is { List.Count: > 0 } && accounts.List.TrueForAll(account => account.Uid?.Length > 0)
                ? accounts
                : throw new IOException($"{FILE_NAME} names no accounts");
        }
        catch (Exception error) when (error is JsonException or UnauthorizedAccessException)
        {
            throw new IOException($"{FILE_NAME} can't be read: {error.Message}", error);
        }
    }

    /// <summary>The account to go on with; the first one is made.</summary>
    /// <exception cref="IOException">The file can't be read or written.</exception>
    public Account UseLast() => List is [var last, ..] ? last : Create();

    /// <inheritdoc cref="UseLast"/>
    public Account Create() => Use(new Account(SecurityUtils.HexToString(SecurityUtils.GenerateBytes(ID_BYTES)), Names.GetRandomName()));

    /// <inheritdoc cref="UseLast"/>
    public Account Use(Account account)
    {
        List.Remove(account);
        List.Insert(0, account);
        try
        {
            SafeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(this));
        }
        catch (UnauthorizedAccessException error)
        {
            throw new IOException($"{FILE_NAME} can't be written: {error.Message}", error);
        }

        return account;
    }

    public sealed record Account(string Uid, string Name);
}
