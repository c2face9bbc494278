using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Services;

/// <summary>
/// The accounts that this profile has at the game's own channel. Their ids are as good as passwords, so the file is for its owner only.
/// Without it all progress would be out of reach: so a copy lies beside it, and behind both stands the login that was saved last.
/// </summary>
public sealed class LocalAccounts
{
    public const string FILE_NAME = "accounts.json";

    private const string COPY_NAME = "accounts.copy";
    private const int ID_BYTES = 16;

    /// <summary>The one used last stands first.</summary>
    public List<Account> List { get; init; } = [];

    /// <summary>An id with one changed letter would be another account's. Files that older games wrote have none.</summary>
    public string? Checksum { get; init; }

    /// <summary>Accounts of one name are another's on every server. That of the profile itself has none.</summary>
    private static string Server => Invitation.Address ?? "";

    /// <summary>Tells the present server's word from others. The word itself lets anybody in, so it is written nowhere.</summary>
    private static string WordMark =>
        Invitation.Word is { } word ? SecurityUtils.Fingerprint(Encoding.UTF8.GetBytes(word)) : "";

    /// <exception cref="IOException">The files can't be read, or a damaged one can't be put aside.</exception>
    public static LocalAccounts Load()
    {
        try
        {
            if (Read(FILE_NAME) is { } sound)
                return sound;

            LocalAccounts accounts = Read(COPY_NAME) ?? FromLastLogin();
            if (accounts.List.Count > 0)
            {
                KzLog.Warning(FILE_NAME + " was missing or damaged, and is written anew");
                accounts.Save();
            }

            return accounts;
        }
        catch (UnauthorizedAccessException error)
        {
            throw new IOException($"{FILE_NAME} can't be used: {error.Message}", error);
        }
    }

    /// <summary>Of all accounts, at every server.</summary>
    [JsonIgnore] public IEnumerable<UserAuthData> Logins => List.SelectMany(account => account.Logins.Values);

    /// <summary>The login that an account of this channel had last at the present server; its key has signed the saves.</summary>
    /// <param name="uid">As <see cref="GatelineController.UID"/> has it.</param>
    /// <exception cref="IOException"><inheritdoc cref="Load"/></exception>
    public static UserAuthData? FindLogin(string uid) => LoadWithLogins(uid)?.Logins.GetValueOrDefault(Server);

    /// <summary>
    /// Those from which the present server, a shared one, may know the account: the likeliest first. With the same word the latest is, also
    /// at another address, since a player may have brought back another profile there.
    /// </summary>
    /// <inheritdoc cref="FindLogin"/>
    public static IEnumerable<Visit> FindVisits(string uid) => (LoadWithLogins(uid)?.Visits ?? [])
        .Where(visit => visit.Compare() > Resemblance.None)
        .OrderByDescending(visit => visit.Compare() == Resemblance.Both ? Resemblance.Word : visit.Compare());

    /// <inheritdoc cref="FindLogin"/>
    public static void KeepLogin(string uid, UserAuthData login)
    {
        LocalAccounts accounts = Load();
        if (accounts.Find(uid) is not { } account)
            return;

        account.Note(login);
        accounts.Save();
    }

    /// <summary>Notes what the player calls himself, by which he knows his account among the others.</summary>
    /// <exception cref="IOException"><inheritdoc cref="Load"/></exception>
    public static void KeepName(string uid, string name)
    {
        LocalAccounts accounts = Load();
        if (accounts.Find(uid) is not { } account || account.Name == name)
            return;

        accounts.List[accounts.List.IndexOf(account)] = account with { Name = name };
        accounts.Save();
    }

    /// <summary>The account to go on with; the first one is made.</summary>
    /// <exception cref="IOException">The file can't be written.</exception>
    public Account UseLast() => List is [var last, ..] ? last : Create();

    /// <inheritdoc cref="UseLast"/>
    public Account Create() => Use(new Account(NewId(), Names.GetRandomName()));

    /// <inheritdoc cref="UseLast"/>
    public Account Use(Account account)
    {
        List.Remove(account);
        List.Insert(0, account);
        try
        {
            Save();
        }
        catch (UnauthorizedAccessException error)
        {
            throw new IOException($"{FILE_NAME} can't be written: {error.Message}", error);
        }

        return account;
    }

    private static string PathOf(string name) => Path.Combine(App.savePath, name);

    internal static string NewId() => SecurityUtils.HexToString(SecurityUtils.GenerateBytes(ID_BYTES));

    /// <summary>Null when there is no such file, and when it is damaged: then it is put aside.</summary>
    private static LocalAccounts? Read(string name)
    {
        if (!File.Exists(PathOf(name)))
            return null;

        string fault = "it names no accounts";
        try
        {
            LocalAccounts? accounts = JsonSerializer.Deserialize<LocalAccounts>(File.ReadAllBytes(PathOf(name)));
            if (accounts is { List.Count: > 0 } && accounts.List.TrueForAll(account => account is { Uid.Length: > 0, Logins: not null }))
            {
                if (accounts.Checksum is null || accounts.Checksum == accounts.ComputeChecksum())
                    return accounts;
                fault = "its checksum is wrong";
            }
        }
        catch (JsonException error)
        {
            fault = error.Message;
        }

        string aside = $"{name}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        KzLog.Error($"{name} is damaged, and kept as {aside}: {fault}");
        File.Move(PathOf(name), PathOf(aside), overwrite: true);
        return null;
    }

    /// <summary>
    /// The account of the last login, where there was one. Older games didn't note its id; it then gets a new one, and the server another
    /// account for that, which goes on from the save.
    /// </summary>
    private static LocalAccounts FromLastLogin()
    {
        if (LocalData.Load<UserAuthData>(LocalData.AuthDataFile) is not { } login)
            return new LocalAccounts();

        string uid = login.uid is { Length: > 2 * ID_BYTES } known ? known[^(2 * ID_BYTES)..] : NewId();
        var account = new Account(uid, Names.GetRandomName());
        account.Note(login);
        return new LocalAccounts { List = [account] };
    }

    private static Account? LoadWithLogins(string uid)
    {
        LocalAccounts accounts = Load();
        Account? account = accounts.Find(uid);

        // Older games noted only the last login of all, which the next one is about to replace.
        if (account is { Logins.Count: 0 }
            && LocalData.Load<UserAuthData>(LocalData.AuthDataFile) is { } last && (last.uid ?? uid) == uid)
        {
            account.Logins[Server] = last;
            accounts.Save();
        }

        return account;
    }

    private Account? Find(string uid) => List.Find(account => $"{LocalChannelSdk.CHANNEL_TYPE}{account.Uid}" == uid);

    private string ComputeChecksum() => Convert.ToHexString(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(List)));

    private void Save()
    {
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(new LocalAccounts { List = List, Checksum = ComputeChecksum() });
        foreach (string path in (string[])[PathOf(FILE_NAME), PathOf(COPY_NAME)])
        {
            if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(content))
                SafeFile.Write(path, content);
        }
    }

    /// <summary>How much the present server is like the one of a visit.</summary>
    public enum Resemblance
    {
        None = 0,

        /// <summary>An older game has noted another address, and no word. The server may have moved since: only a try can tell.</summary>
        Unknown,

        /// <summary>It has a new word, or is another in the same place.</summary>
        NewWord,

        /// <summary>The address that an older game has noted.</summary>
        Address,

        /// <summary>It has moved.</summary>
        Word,

        Both,
    }

    public sealed record Account(string Uid, string Name)
    {
        /// <summary>
        /// By the server, as <see cref="Visit"/> reads it: the latest shared one first. Older games look for an address alone, and
        /// keep all others as they are, since no entry has a member that they don't know.
        /// </summary>
        public OrderedDictionary<string, UserAuthData> Logins { get; init; } = [];

        internal IEnumerable<Visit> Visits =>
            Logins.Where(login => login.Key.Length > 0).Select(login => new Visit(login.Key, login.Value));

        /// <summary>Notes what the present server has given this account to log in with.</summary>
        internal void Note(UserAuthData login)
        {
            if (login.installation == null)
            {
                Logins[Server] = login;
                return;
            }

            // At the game's own server only a lost list is made up again, and then nobody knows any more where the last login was.
            string server = Invitation.Address is { } address ? $"{address}/{WordMark}" : "";
            string name = $"{server}/{login.installation}/{login.clientId}";

            // Former logins stay, since a server that has lost its accounts may find them again. So does the same one at another address:
            // once the server has a new word, it is known by its address alone. What an older game has noted would be tried everywhere.
            foreach (string former in Logins.Keys.ToList())
            {
                bool isElsewhere = new Visit(former, Logins[former]).Compare() is Resemblance.None or Resemblance.Word;
                if (former == name || (!isElsewhere && Logins[former].key.AsSpan().SequenceEqual(login.key)))
                    Logins.Remove(former);
            }

            Logins.Insert(0, name, login);
        }
    }

    /// <summary>A login to a server that may be a shared one.</summary>
    /// <param name="Server">
    /// Its address and the mark of its word, by either of which it is known again, the id that it was shown, and its number for the
    /// account. Older games have noted the address alone.
    /// </param>
    public sealed record Visit(string Server, UserAuthData Login)
    {
        /// <summary>Null where an older game has noted the login.</summary>
        public string? Installation => Server.Split('/') is [.., var installation, _] ? installation : null;

        /// <summary>Compares the server with the present one.</summary>
        public Resemblance Compare()
        {
            string[] parts = Server.Split('/');
            bool hasMoved = !parts[0].Equals(Invitation.Address, StringComparison.OrdinalIgnoreCase);
            if (parts is not [_, var word, _, _])
                return hasMoved ? Resemblance.Unknown : Resemblance.Address;
            if (word == WordMark)
                return hasMoved ? Resemblance.Word : Resemblance.Both;
            return hasMoved ? Resemblance.None : Resemblance.NewWord;
        }
    }
}
