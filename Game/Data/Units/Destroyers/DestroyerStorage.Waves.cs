namespace Game.Data;

public sealed partial class DestroyerStorage
{
    public sealed partial class Constants
    {
        /// <summary>How the enemies of a destroyer wave are chosen.</summary>
        public enum WaveType
        {
            Common = 0,
            Boss = 1,
            RandomArmy = 2,
            PredefinedArmy = 3,
            SameMobsDeck = 4,
            RandomAlgorithm = 5,
            RandomAlgorithmFromPool = 6,
        }

        /// <summary>What the player may pick after a wave.</summary>
        public enum WaveUpgradeType { ActiveAbility = 0, ActivePassiveAbility = 1, PassiveAbility = 2, Modifier = 3 }

        /// <summary>The line-up of a boss wave.</summary>
        public enum BossWaveType { OneBossTwoShips = 0, TwoBosses = 1, FourShips = 2 }

        /// <summary>One wave of a destroyer run.</summary>
        public sealed class WaveConfig
        {
            [Member(1)] public WaveType type;
            [Member(2)] public List<WaveUpgradeType> upgrades = [];
            [Member(3)] public int predefinedArmyId = -1;
            [Member(4)] public List<WaveType> algorithmsPool = [];
            [Member(5)] public List<int> excludedMobs = [];
        }

        /// <summary>One reward formula per wave. "{global_wave}" in it stands for the number of the cycle.</summary>
        public sealed class WalkthroughRewards
        {
            [Member(33)] public List<string> waveExpressions = [];
        }
    }
}
