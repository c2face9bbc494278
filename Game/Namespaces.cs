// Shell: holds each namespace open until its folder has a type.
namespace Game.Battle { internal static class FolderBattle; }
namespace Game.Content { internal static class FolderContent; }
namespace Game.Data { internal static class FolderData; }
namespace Game.Economy { internal static class FolderEconomy; }
namespace Game.Foundation { internal static class FolderFoundation; }
namespace Game.Modes { internal static class FolderModes; }
namespace Game.Net { internal static class FolderNet; }
namespace Game.Scene { internal static class FolderScene; }
namespace Game.Services { internal static class FolderServices; }
namespace Game.UI { internal static class FolderUI; }
namespace Serializer { internal static class FolderSerializer; }
