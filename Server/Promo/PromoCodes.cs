/*
 * Keeps campaigns, their codes and who has redeemed them in four tables, and pays a player's typed
 * code into his inbox. Redeem first lets Ship store the campaigns from the content, then runs
 * Judge in one transaction. Judge tries the player's own code-hunt code, then looks up the
 * campaign, its dates, earlier redemptions and its condition, and only then Pay notes the
 * redemption and sends the message. The primary key of promo_redemptions has the last word, so one
 * player is paid at most once for a code. Campaigns are stored as serialized bytes, so changing
 * one means reading, altering and writing back the whole.
 */
using System.Security.Cryptography;

namespace Server;

/// <summary>Campaigns of promo codes, and who has redeemed what. Codes are read without regard to case.</summary>
public sealed class PromoCodes : Store
{
    /// <summary>
    /// A typed code is measured after trimming, so 64 letters pass and 65 are turned away before
    /// the database is asked.
    /// </summary>
    private const int LONGEST_CODE = 64, NEW_CODE_LENGTH = 12;

    /// <summary>None that could be taken for another.</summary>
    private const string CODE_LETTERS = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>
    /// Under this the hunt is noted as redeemed, once for each player: his own code is his own word. Nobody can type it, since typed codes
    /// lose their spaces.
    /// </summary>
    private const string CODE_HUNT = " code hunt";

    /// <summary>
    /// Only spares the loop in Ship while this object lives. What survives a restart is the table
    /// shipped_codes.
    /// </summary>
    private bool m_hasShipped;

    public PromoCodes(ServerState state) : base(state) => Database.Migrate("promo", """
        CREATE TABLE promo_campaigns (id INTEGER PRIMARY KEY AUTOINCREMENT, bytes BLOB NOT NULL);
        CREATE TABLE promo_codes (code TEXT PRIMARY KEY COLLATE NOCASE, campaign INTEGER NOT NULL);
        CREATE TABLE promo_redemptions (
            code TEXT NOT NULL COLLATE NOCASE, client_id INTEGER NOT NULL, time INTEGER NOT NULL, PRIMARY KEY (code, client_id));
        CREATE TABLE shipped_codes (code TEXT PRIMARY KEY);
        """);

    /// <summary>Stores a campaign under a new id, which it answers.</summary>
    public int Add(PromoCampaign campaign) => Database.Transaction(() =>
    {
        // The id is part of the serialized campaign, but only the insert creates it. So a row with
        // empty bytes, which NOT NULL admits, goes in first and gets its real bytes two statements
        // later. The transaction keeps others from finding the row half made.
        Database.Execute("INSERT INTO promo_campaigns (bytes) VALUES ($1)", Array.Empty<byte>());
        campaign.Id = Database.Number("SELECT last_insert_rowid()");
        Database.Execute("UPDATE promo_campaigns SET bytes = $2 WHERE id = $1", campaign.Id, Rududa.Serialize(campaign));
        return campaign.Id;
    });

    /// <summary>
    /// Answers false when the code exists already, in this campaign or another. The column ignores
    /// case, so "abcd" is refused once "ABCD" is there. Whether the campaign exists is not checked
    /// here; Generate does that itself.
    /// </summary>
    public bool AddCode(string code, int campaignId) =>
        Database.Execute("INSERT OR IGNORE INTO promo_codes VALUES ($1, $2)", code, campaignId) > 0;

    public PromoCampaign? Find(int campaignId) =>
        Database.Query("SELECT bytes FROM promo_campaigns WHERE id = $1", row => (byte[])row[0], campaignId) is [var bytes]
            ? Rududa.Deserialize<PromoCampaign>(bytes)
            : null;

    /// <summary>All campaigns, those that ship with the game included.</summary>
    public List<PromoCampaign> All()
    {
        // Without this, a list asked for before anybody has redeemed a code could lack the shipped
        // campaigns.
        Ship();
        return Database.Query("SELECT bytes FROM promo_campaigns ORDER BY id", row => Rududa.Deserialize<PromoCampaign>((byte[])row[0])!);
    }

    /// <summary>Ends a campaign and takes its codes away. Who has redeemed one stays known.</summary>
    public bool Remove(int campaignId) => Database.Transaction(() =>
    {
        // Neither promo_redemptions nor shipped_codes is touched. The row in shipped_codes is what
        // keeps Ship from bringing a removed campaign back at the next start.
        Database.Execute("DELETE FROM promo_codes WHERE campaign = $1", campaignId);
        return Database.Execute("DELETE FROM promo_campaigns WHERE id = $1", campaignId) > 0;
    });

    public bool Change(PromoCampaignChangesData changes) => Database.Transaction(() =>
    {
        // Reading and writing share the transaction, since the whole campaign is written back and
        // a change made in between would be lost.
        if (Find(changes.Id) is not { } campaign)
            return false;

        campaign.CampaignType = changes.CampaignType;
        campaign.LimitByTime = changes.LimitByTime;
        (campaign.StartUnixTime, campaign.EndUnixTime) = (changes.StartUnixTime, changes.EndUnixTime);
        // Null in the message, the condition or its description means "leave as it is". The type
        // and the times have no such value and are overwritten each time.
        campaign.Message = changes.Message ?? campaign.Message;
        campaign.RedeemCondition = changes.RedeemCondition ?? campaign.RedeemCondition;
        campaign.RedeemConditionDescription = changes.RedeemConditionDescription ?? campaign.RedeemConditionDescription;
        return Database.Execute("UPDATE promo_campaigns SET bytes = $2 WHERE id = $1", campaign.Id, Rududa.Serialize(campaign)) > 0;
    });

    /// <summary>A page of a campaign's codes. One that everybody may redeem names whoever was last.</summary>
    public List<PromoCode> CodesOf(int campaignId, int limit, int skip) => Database.Query("""
        SELECT code, (SELECT client_id FROM promo_redemptions redeemed WHERE redeemed.code = promo_codes.code ORDER BY time DESC LIMIT 1),
            (SELECT max(time) FROM promo_redemptions redeemed WHERE redeemed.code = promo_codes.code)
        FROM promo_codes WHERE campaign = $1 ORDER BY code LIMIT $2 OFFSET $3
        """,
        row => new PromoCode
        {
            Code = row.GetString(0), CampaignId = campaignId, IsRedeemed = !row.IsDBNull(1),
            ClientId = row.IsDBNull(1) ? SharedConsts.INVALID_CLIENT_ID : row.GetInt32(1), Time = row.IsDBNull(2) ? 0 : row.GetInt32(2),
        },
        campaignId, limit, skip);

    /// <summary>Makes new codes that nobody can guess.</summary>
    public bool Generate(int campaignId, int count) => Database.Transaction(() =>
    {
        // Checked first, since codes of a missing campaign would be stored yet answer NoData when
        // typed.
        if (Find(campaignId) == null)
            return false;

        // Only a code that was really added counts, so one that exists already is drawn again.
        // With 32 letters and 12 places there are 32^12, about 10^18, codes, so repeats are rare.
        // A count of zero or less adds nothing and still answers true.
        while (count > 0)
            count -= AddCode(RandomNumberGenerator.GetString(CODE_LETTERS, NEW_CODE_LENGTH), campaignId) ? 1 : 0;
        return true;
    });

    public RedeemPromoCodeResponse Redeem(int clientId, PlayerSummary player, string text)
    {
        // A shipped code must be in the tables before Judge looks for it, even when this is the
        // first call since the start.
        Ship();
        return Database.Transaction(() => Judge(clientId, player, text.Trim()));
    }

    private RedeemPromoCodeResponse Judge(int clientId, PlayerSummary player, string code)
    {
        if (code.Length is 0 or > LONGEST_CODE)
            return Verdict(ServerResponseCodes.NoData);
        // The personal code comes before the campaigns, so it wins over a campaign code that it
        // matches. Pay notes it under CODE_HUNT, so a second claim is stopped by Pay's insert,
        // even if the personal code has changed meanwhile.
        if (player.CodeHunt?.PersonalCode is { } personal && CodeGenerator.IsMeant(code, personal))
            return IsRedeemed(personal, clientId) ? Verdict(ServerResponseCodes.PromoCodeAlreadyRedeemed)
                : Pay(clientId, CODE_HUNT, State.Content.ServerMail.CodeHunt);
        // The code is the primary key, so there is one row or none. An unknown code and one whose
        // campaign is gone get the same answer.
        if (Database.Query("SELECT campaign FROM promo_codes WHERE code = $1", row => row.GetInt32(0), code) is not [var id]
            || Find(id) is not { } campaign)
        {
            return Verdict(ServerResponseCodes.NoData);
        }

        // The start counts even for a campaign without a time limit, and a code typed too early
        // also answers "expired". The end itself is outside: with EndUnixTime 1000, second 999
        // still pays and 1000 doesn't.
        if (State.Now < campaign.StartUnixTime || (campaign.LimitByTime && State.Now >= campaign.EndUnixTime))
            return Verdict(ServerResponseCodes.PromoCodeExpired);
        // For an Infinite campaign only this player's own redemption counts. For other types null
        // is passed, so the first redemption by anybody uses the code up.
        if (IsRedeemed(code, campaign.CampaignType == PromoCampaign.PromoCampaignType.Infinite ? clientId : null))
            return Verdict(ServerResponseCodes.PromoCodeAlreadyRedeemed);
        // Checked last, so a player who doesn't meet the condition leaves no redemption behind and
        // can try the code again later.
        return Fits(clientId, player, campaign.RedeemCondition)
            ? Pay(clientId, code, campaign.Message)
            : RedeemPromoCodeResponse.Create(ServerResponseCodes.PromoConditionNotMatched, campaign.RedeemConditionDescription);
    }

    /// <summary>Adds the campaigns that ship with the game, once: an administrator may have ended one since.</summary>
    private void Ship()
    {
        if (m_hasShipped)
            return;

        foreach (ShippedCampaign shipped in State.Content.ServerMail.Campaigns)
        {
            // The insert is the test: it answers 1 for a code never shipped before and 0 for a
            // known one, whose campaign is then left alone, removed or not.
            if (Database.Execute("INSERT OR IGNORE INTO shipped_codes VALUES ($1)", shipped.Code) > 0)
                AddCode(shipped.Code, Add(shipped.Campaign));
        }

        m_hasShipped = true;
    }

    private static RedeemPromoCodeResponse Verdict(ServerResponseCodes code) => RedeemPromoCodeResponse.Create(code, null);

    /// <param name="clientId">Null for anybody.</param>
    private bool IsRedeemed(string code, int? clientId) => Database.Number(
        "SELECT 1 FROM promo_redemptions WHERE code = $1 AND client_id = ifnull($2, client_id) LIMIT 1", code, clientId) > 0;

    /// <summary>A condition that can't be answered here is not met: a code that pays too much can't be taken back.</summary>
    private bool Fits(int clientId, PlayerSummary player, LocalizedString condition)
    {
        // The condition is an expression stored as localized text, so the first language that
        // isn't blank supplies it. With none filled in, everybody fits.
        if (condition.localizedStrings.Values.FirstOrDefault(text => !string.IsNullOrWhiteSpace(text)) is not { } text)
            return true;

        try
        {
            // RecordContext knows names such as "level" or "usdSum" and throws ArgumentException
            // for others and for every function. That exception ends below as "not met", with a
            // line in the log.
            return new Expression(text).EvaluateToBool(new RecordContext(clientId, player, State.Now));
        }
        catch (Exception error) when (error is ArgumentException or RpnException)
        {
            State.Log.Write($"The condition \"{text}\" of a promo code can't be answered: {error.Message}");
            return false;
        }
    }

    private RedeemPromoCodeResponse Pay(int clientId, string code, GenericMessage message)
    {
        // Zero rows means that this player has a redemption under this code already. Noting comes
        // before sending, so the message can't go out for a redemption that was refused.
        if (Database.Execute("INSERT OR IGNORE INTO promo_redemptions VALUES ($1, $2, $3)", code, clientId, State.Now) == 0)
            return Verdict(ServerResponseCodes.PromoCodeAlreadyRedeemed);

        // A copy is sent, since the code hunt's message belongs to the shared content and serves
        // every player who claims it.
        State.Inbox.Append(InboxStream.Of(clientId), message.Clone());
        return Verdict(ServerResponseCodes.OK);
    }
}
