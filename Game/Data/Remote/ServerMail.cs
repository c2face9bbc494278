namespace Game.Data;

/// <summary>The mails that the server sends of its own accord. Players get them one by one, never this record.</summary>
public sealed class ServerMail
{
    /// <summary>For every new player.</summary>
    public GenericMessage Welcome { get; set; } = new();

    /// <summary>For the code that a player has put together in the code hunt.</summary>
    public GenericMessage CodeHunt { get; set; } = new();

    /// <summary>For the days of a raid, with their rewards as items.</summary>
    public GenericMessage Invasion { get; set; } = new();

    /// <summary>For the leader and the officers of a clan: {0} asks to join it.</summary>
    public TextMessage ClanRequest { get; set; } = new();

    /// <summary>For whoever has asked to join the clan {0}, or was in it.</summary>
    public TextMessage ClanAdmission { get; set; } = new();

    /// <inheritdoc cref="ClanAdmission"/>
    public TextMessage ClanRefusal { get; set; } = new();

    /// <inheritdoc cref="ClanAdmission"/>
    public TextMessage ClanExpulsion { get; set; } = new();

    /// <summary>Promo codes that every server knows.</summary>
    public List<ShippedCampaign> Campaigns { get; set; } = [];

    /// <summary>Who signs them, in every language.</summary>
    public IEnumerable<string> GetSenders() =>
        new[] { Welcome.From, CodeHunt.From, Invasion.From, ClanRequest.From, ClanAdmission.From, ClanRefusal.From, ClanExpulsion.From }
            .SelectMany(from => from.localizedStrings.Values);
}

public sealed class ShippedCampaign
{
    public string Code { get; set; } = "";
    public PromoCampaign Campaign { get; set; } = new();
}
