using System.Net;
using System.Net.Sockets;
using System.Text;
using Tests;

namespace Bench;

/// <summary>
/// Somebody who tries to stop a server, or another player, in every way that one game could: with size, with numbers, and with results that
/// no battle has.
/// </summary>
public sealed class Attacker(ServerProcess.Ports server, int number)
{
    private const int MEGABYTE = 1 << 20, MANY = 2000;

    private static readonly string s_long = new('x', 5 * MEGABYTE);

    /// <summary>Not that of the players, since what newcomers may store in a day is counted for each address.</summary>
    private static readonly IPAddress s_address = IPAddress.Parse("127.0.0.2");

    private readonly BareClient m_game = new(server.Address, s_address);
    private int m_count;

    /// <summary>How many of his attempts had an answer.</summary>
    public int Answered { get; private set; }

    /// <param name="victims">Whose accounts he names.</param>
    public void Run(IReadOnlyList<int> victims, Func<bool> isOver)
    {
        m_game.LogIn($"attacker {number}");

        // Without a record he would be refused at once.
        m_game.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new Server.PlayerSummary { Level = 30 }));
        Action<int>[] ways =
            [SendHugeLetters, TalkBeforeTheProof, FillTheDisk, BuryInLetters, AskForChallenges, ClaimVictories, BearALongName];
        for (int way = number; !isOver(); way++)
        {
            try
            {
                ways[way % ways.Length](victims[way % victims.Count]);
                Answered++;
            }
            catch (Exception error) when (error is HttpRequestException or IOException or SocketException or InvalidOperationException)
            {
                // The server has ended the connection or refused him, as it should.
            }
        }
    }

    private void SendHugeLetters(int victim) =>
        Post(new PlayerMessage { Id = $"{m_count}{s_long}", ReceiverId = victim });

    private void TalkBeforeTheProof(int victim)
    {
        byte[] line = [(byte)ChatCommand.CL_MESSAGE, 0xE0, 0xD4, 0x03, .. Enumerable.Repeat((byte)'x', 60_000)];
        foreach (TcpClient chat in Enumerable.Range(0, 40).Select(_ => new TcpClient("127.0.0.1", server.Chat)).ToList())
        {
            using (chat)
            {
                for (int i = 0; i < 100; i++)
                    chat.GetStream().Write(line);
            }
        }
    }

    private void FillTheDisk(int victim)
    {
        m_game.Call("LeaderboardsService/PostScores", Enumerable.Range(0, MANY)
            .Select(_ => new LeaderboardScore { Identifier = (uint)(++m_count * 16 + number), Score = 1 }).ToList());
        Post([.. Enumerable.Range(0, MANY).Select(_ => new HandleReferralEvent { MediaSource = s_long[..3000] })]);

        using var newcomer = new BareClient(server.Address, s_address);
        newcomer.LogIn($"newcomer {number} {++m_count}");
        newcomer.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: m_count % 2 == 0 ? 1000 : 15_000));

        string wish = $"{{\"event_name\":\"DeletePersonalDataPressed\",\"text\":\"{s_long[..200_000]}\"}}";
        using var request = new HttpRequestMessage(HttpMethod.Post, ReportPath) { Content = new StringContent(wish) };
        request.Headers.TryAddWithoutValidation(
            "Authorization", Convert.ToHexString(SecurityUtils.CalculateSHA(TAConfig.Instance.KeyBytes, Encoding.UTF8.GetBytes(wish))!));
        m_game.Http.Send(request).Dispose();
    }

    private static string ReportPath => Server.ReportCollector.EVENTS_PATH;

    private void BuryInLetters(int victim) =>
        Post([.. Enumerable.Range(0, MANY).Select(_ => new PlayerMessage { ReceiverId = victim, Message = "hello" })]);

    private void AskForChallenges(int victim)
    {
        for (int i = 0; i < 100; i++)
            m_game.Call("AuthService/AuthRequest", victim);
    }

    private void ClaimVictories(int victim)
    {
        TitanBattleInfo titan = m_game.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>();
        Post(new TitanDamageMessage { Season = titan.Season, Damage = long.MaxValue }, new ClanBossDamageMessage { Killed = true });
        var state = new GrandArenaState();
        for (int i = 0; i < 150; i++)
        {
            GrandArenaInfo ladder = m_game.Call("GrandArenaService/GetGrandArenaInfo", state, true).As<GrandArenaInfo>();
            state.Result = GrandArenaState.ResultType.Victory;
            state.SelectedEnemyId = ladder.Enemies[0].ClientId;
            state.GenerateId();
        }
    }

    private void BearALongName(int victim)
    {
        int revision = m_game.Call("DataSyncService/GetPlayerData") is { Code: ServerResponseCodes.OK } record
            ? record.As<FillerRecord>().Revision : 0;
        var named = new Server.PlayerSummary { Name = "\n" + s_long[..(4 * MEGABYTE / sizeof(char))], Level = 30, Revision = revision };
        m_game.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(named));
        m_game.Call("ClanService/CreateClan", "\u200B", "\u202E", ClanType.Open);
    }

    private void Post(params EventDataBase[] posts)
    {
        foreach (EventDataBase post in posts)
            post.Id ??= $"{++m_count}";
        m_game.Call("InboxService/PostEvents", posts.ToList());
    }
}
