namespace TesselLib.DelegateMethodType;

// The callbacks of the library's components. Several functions may be combined into one; they run in the order in which
// they were added.
public delegate void DelegateCallback_NoReturnArg0();
public delegate void DelegateCallback_NoReturnArg1(object arg);
public delegate void DelegateCallback_NoReturnArg2(object arg1, object arg2);
public delegate object DelegateCallback_ReturnObjectArg0();
