// Shell: its members.
namespace Game.Services;

public class PushNotificationSettings;
