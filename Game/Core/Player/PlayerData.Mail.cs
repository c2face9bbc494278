namespace Game.Core;

// Mail, records on their way to the server, and timers asked for too early.
public sealed partial class PlayerData
{
    [Member(202), Key("timerRequests")] public List<PostponedTimerRequest> TimerRequests { get; set; } = [];
    [Member(205), Key("evtBuffer")] public List<EventDataBase> EventBuffer { get; set; } = [];
    [Member(206), Key("mail")] public List<MailDataBase> Mail { get; set; } = [];
}
