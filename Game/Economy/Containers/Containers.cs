// Shell: its members.
namespace Game.Economy;

public class Containers;
