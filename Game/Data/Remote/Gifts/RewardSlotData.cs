// Shell: its members.
namespace Game.Data;

public class RewardSlotData;
