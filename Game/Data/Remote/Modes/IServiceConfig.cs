namespace Game.Data;

/// <summary>A configuration that a mode's service keeps for each of its seasons.</summary>
public interface IServiceConfig
{
    int Id { get; set; }
    LocalizedString Name { get; set; }
}
