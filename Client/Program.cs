// Sets the switches first, because they decide between printing a log and starting the game.
App.product = "emberwake";
Switches.Set(args);
if (Switches.Has("read-log"))
    Environment.ExitCode = LogReader.Print(Switches.Value("read-log")) ? 0 : 1;
else
    App.Run([.. args, .. GameStart.ImpliedSwitches], typeof(GameStart).Assembly, GameStart.Begin, GameStart.ReadAhead);
