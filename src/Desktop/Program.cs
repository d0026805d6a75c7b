using Marrowgate.Desktop;

NativeEnvironment.Fill();           // before anything that starts a thread
_ = Task.Run(Terminal.Open);        // it takes a while, and no window needs it
return args switch
{
    [] => Launcher.PlayHere(),
    ["--connect", var address] => Launcher.PlayAt(address),
    ["--server"] => Launcher.Serve(),
    _ => Launcher.Refuse("the choices are --connect HOST:PORT and --server"),
};
